-- How the player's companions fare.
local win = include "ui/windows.part"
local ui = win.ui
win.hang "Left"

local rows = { active = false }
for i = 1, 5 do
    local y = 172 + 50 * (i - 1)
    rows[i] = object("Row" .. i) {
        win.plate("Back", 12, y, 288, 48),
        win.text("Name", 24, y + 2, 214, 28, "", { size = 20, markup = false }),
        win.picture("Leads", 240, y + 5, 22, "star", { color = ui.color.accent }),
        win.text("Level", 256, y + 2, 36, 28, "", { size = 20, align = "Right", color = ui.color.soft }),
        win.bar("Hp", 24, y + 30, 268, 14, 1, "6FAE4A"),
    }
end
rows[6] = object "Alone" {
    win.plate("Back", 12, 172, 288, 76),
    win.text("Label", 24, 176, 264, 68, "", { size = 20, align = "Center", maxLines = 2 }),
}

return object "Companions" { ui.panel "main", object "List"(rows) }
