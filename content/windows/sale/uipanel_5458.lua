-- What the player can spare goes in one sale: chosen by level above, or by a tap on the thing.
local win = include "ui/windows.part"
local ui = win.ui
local things = include "ui/things.part"

local columns, step = 9, 88

local quick = {}
for i = 1, 5 do
    quick[i] = win.frame("Quick" .. i, 224 + 168 * (i - 1), 136, 160, 56, "row", {
        touch = true,
        ui.text("Label", { text = "", size = 20, width = 148, height = 44, depth = 3, maxLines = 2 }),
    })
end

return win.medium("Sale", "", {
    object "Quick"(quick),
    ui.scroll("Things", win.place(224, 204, 832, 364, {
        object "Grid" {
            position = { -step * (columns - 1) / 2, 364 / 2 - 54 },
            Grid { cellWidth = step, cellHeight = step, limit = columns },
        },
    })),
    things.slot("Cell", {
        active = false,
        ui.picture("Tick", { picture = "check_mark", width = 44, depth = things.depth.text, active = false }),
        ui.frame("Chosen", {
            picture = "slot_rim", width = 86, depth = things.depth.text, color = ui.color.accent, active = false,
        }),
    }),
    win.text("Empty", 248, 300, 784, 120, "", { align = "Center", color = ui.color.soft, maxLines = 3 }),
    win.text("Gain", 224, 580, 560, 60, "", { maxLines = 2 }),
    win.gold("Sell", 784, 578, 272, ""),
})
