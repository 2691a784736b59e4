-- What the player is doing just now, and what he can do where he stands. The status bar will show it.
local win = include "ui/windows.part"
local ui = win.ui
win.hang "Bottom"

return object "Strip" {
    ui.panel "main",
    object "Gather" { active = false, win.round("Icon", 824, 506, 92, "herb") },
    object "AutoPath" {
        active = false,
        win.plate("Back", 292, 484, 184, 44),
        win.text("Label", 308, 484, 160, 44, "", { size = 20 }),
        win.round("Sheet", 480, 478, 56, "scroll"),
    },
    object "Progress" {
        active = false,
        win.plate("Back", 538, 440, 204, 52),
        win.text("Label", 546, 444, 188, 26, "", { align = "Center", size = 20 }),
        win.bar("Bar", 546, 472, 188, 14, 0, ui.color.accent),
    },
}
