-- What the player can do, and how well: each skill is raised here for coins.
local win = include "ui/windows.part"
local ui = win.ui

local function row(i)
    local y = 136 + 72 * (i - 1)
    return win.frame("Row" .. i, 216, y, 380, 66, "row", {
        touch = true, active = false,
        object "Icon" { position = { -156, 0 }, Sprite { width = 54, height = 54, depth = 2 } },
        ui.picture("Lock", { picture = "lock", width = 32, x = -156, depth = 3, color = ui.color.text }),
        ui.text("Name", { text = "", x = -118, y = 13, align = "Left", width = 296, height = 30, maxLines = 1 }),
        ui.text("State", {
            text = "", size = 20, x = -118, y = -14, align = "Left", width = 296, height = 26, maxLines = 1,
            color = ui.color.soft,
        }),
    })
end

local rows = {}
for i = 1, 7 do rows[i] = row(i) end

return win.medium("Skills", "", {
    object "Rows"(rows),
    object "Detail" {
        win.frame("Frame", 612, 136, 452, 420, "panel", { depth = -1 }),
        object "Icon" { position = { 44, 152 }, Sprite { width = 96, height = 96, depth = 2 } },
        win.text("Name", 744, 168, 304, 36, "", { size = 24, color = ui.color.accent }),
        win.text("State", 744, 208, 304, 30, "", { size = 20, color = ui.color.soft }),
        win.text("Effect", 636, 276, 404, 86, "", { maxLines = 3 }),
        win.text("Cost", 636, 366, 404, 70, "", { size = 20, color = ui.color.soft, maxLines = 2 }),
        win.text("Need", 636, 446, 404, 100, "", { size = 20, maxLines = 3, color = ui.color.good }),
    },
    win.gold("Raise", 612, 572, 452, ""),
})
