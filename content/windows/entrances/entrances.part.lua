-- A list of what one can take part in, with a page about the chosen one and the way in.
local win = include "ui/windows.part"
local ui = win.ui
local things = include "ui/things.part"

-- The script copies it for each entry.
local width, height, step = 338, 492, 72
local row = ui.frame("Row", {
    picture = "row", width = width - 8, height = step - 8, touch = true, active = false, DragScroll {},
    ui.picture("Icon", { picture = "", width = 44, x = -130, depth = 2 }),
    ui.text("Name", { text = "", x = -98, y = 13, align = "Left", width = 254, height = 30, maxLines = 1 }),
    ui.text("State", { text = "", size = 20, x = -98, y = -14, align = "Left", width = 254, height = 26, maxLines = 1 }),
})

local function slot(i)
    local place = win.place(586 + 92 * (i - 1), 406, 80, 80)
    return things.slot("Slot" .. i, { x = place.x, y = place.y, active = false })
end

return function(name)
    local slots = {}
    for i = 1, 5 do slots[i] = slot(i) end
    return win.medium(name, "", {
        win.group("List", 212 + width / 2, 132 + height / 2) {
            Panel { depth = 10, clips = true, clipSize = { width, height }, clipSoftness = { 0, 6 } }, ScrollView {},
            object "Rows" { position = { 0, (height - step) / 2 }, Grid { limit = 1, cellWidth = width, cellHeight = step } },
        },
        row,
        object "Detail" {
            win.frame("Frame", 562, 136, 502, 420, "panel", { depth = -1 }),
            win.text("Name", 586, 152, 454, 40, "", { size = 26, color = ui.color.accent }),
            win.text("State", 586, 194, 454, 30, ""),
            win.text("About", 586, 236, 454, 120, "", { color = ui.color.soft, maxLines = 4 }),
            win.text("Brings", 586, 366, 454, 30, "", { size = 20, color = ui.color.soft }),
            object "Slots"(slots),
            win.text("Need", 586, 500, 454, 44, "", { size = 20, color = ui.color.soft }),
        },
        win.gold("Enter", 562, 572, 502, ""),
    })
end
