-- The festival: its picture, its parts in a row, and what is to be done in the chosen one.
local win = include "ui/windows.part"
local ui = win.ui
local things = include "ui/things.part"
local soft, accent = ui.color.soft, ui.color.accent

local left, width = 216, 848
local partWidth = (width - 16) / 3

local function part(i)
    return ui.frame("Part" .. i, win.place(left + (partWidth + 8) * (i - 1), 312, partWidth, 76, {
        picture = "row", touch = true,
        ui.text("Name", { text = "", size = 24, y = 14, width = partWidth - 24, height = 34, maxLines = 1 }),
        ui.text("Days", { text = "", size = 20, y = -17, width = partWidth - 24, height = 28, maxLines = 1 }),
        ui.picture("Dot", {
            picture = "radio_mark", width = 30, x = partWidth / 2 - 12, y = 28, depth = 6, color = "FF5A3C", active = false,
        }),
    }))
end

local function slot(i)
    local place = win.place(left + width - 104 - 92 * (i - 1), 422, 80, 80)
    return things.slot("Slot" .. i, { x = place.x, y = place.y, active = false })
end

local picture = win.place(left, 132, width, 168)
return win.medium("Festival", "", {
    win.text("Day", 700, 76, 280, 48, "", { align = "Right", color = soft }),
    object "Picture" {
        position = { picture.x, picture.y }, TextureWidget { width = width, height = 168, depth = -1 },
    },
    object "Parts" { part(1), part(2), part(3) },
    object "Chosen" {
        win.frame("Frame", left, 400, width, 156, "panel", { depth = -1 }),
        win.text("About", left + 24, 416, 526, 84, "", { maxLines = 3 }),
        win.text("State", left + 24, 506, 500, 34, "", { size = 20, color = accent }),
        object "Slots" { slot(1), slot(2), slot(3) },
    },
    win.text("Closed", left, 400, width, 156, "", { size = 24, align = "Center", color = soft }),
    win.button("Way", left, 576, 240, 60, ""),
    win.gold("Claim", left + width - 240, 572, 240, ""),
})
