-- How far the player is with digging. The status bar shows all else that he does.
local win = include "ui/windows.part"
local ui = win.ui
win.hang "Bottom"

return object "Strip" {
    ui.panel "main",
    object "Progress" {
        active = false,
        win.plate("Back", 538, 440, 204, 52),
        win.text("Label", 546, 444, 188, 26, "", { align = "Center", size = 20 }),
        win.bar("Bar", 546, 472, 188, 14, 0, ui.color.accent),
    },
}
