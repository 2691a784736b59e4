-- What the player is asked to do, and what he has done lately.
local win = include "ui/windows.part"
local things = include "ui/things.part"
local ui = win.ui

local rows = {}
for i = 1, 6 do
    rows[i] = win.frame("Row" .. i, 216, 136 + 72 * (i - 1), 340, 66, "row", {
        touch = true, active = false,
        ui.text("Name", { text = "", x = -150, align = "Left", width = 256, height = 32, maxLines = 1 }),
        ui.picture("Done", { picture = "check_mark", width = 28, x = 140, depth = 3 }),
    })
end

return win.medium("Quests", "", {
    object "Rows"(rows),
    object "Detail" {
        win.frame("Frame", 572, 136, 492, 420, "panel", { depth = -1 }),
        win.text("Name", 596, 152, 444, 36, "", { size = 26, color = ui.color.accent }),
        win.text("Ask", 596, 196, 444, 108, "", { maxLines = 4 }),
        win.text("State", 596, 312, 444, 60, "", { size = 20, color = ui.color.soft, maxLines = 2 }),
        win.text("Reward", 596, 384, 200, 30, "", { size = 20, color = ui.color.accent }),
        things.slot("Slot1", { x = 636 - 640, y = 360 - 460 }),
        things.slot("Slot2", { x = 724 - 640, y = 360 - 460 }),
        win.text("More", 596, 512, 444, 32, "", { size = 20, color = ui.color.soft }),
    },
    win.text("None", 572, 572, 492, 60, "", { size = 20, color = ui.color.soft, maxLines = 2 }),
    win.gold("Go", 572, 572, 492, ""),
})
