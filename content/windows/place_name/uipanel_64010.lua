-- Large letters in the upper half of the screen, which fade after a while. Windows cover them.
local win = include "ui/windows.part"
win.hang "Top"

local function fading() return AlphaTween { from = 1, to = 0, delay = 2.4, duration = 0.9, enabled = false } end

return object "PlaceName" {
    win.ui.panel "menus",
    win.text("Name", 340, 112, 600, 56, "", {
        size = 44, align = "Center", color = "FFE9B4", effect = "Outline", effectDistance = { 2.5, 2.5 }, fading(),
    }),
    win.frame("Line", 540, 170, 200, 2, "plain", { color = "E8B45A", fading() }),
}
