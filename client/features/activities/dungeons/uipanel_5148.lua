-- Encouragement for sale inside a dungeon: two offers, of which the player chooses one.
local win = include "ui/windows.part"
local ui = win.ui

local function offer(name, x, sign, money, color)
    local width, height = 408, 288
    return object(name) {
        win.frame("toggle", x, 136, width, height, "row", {
            touch = true, depth = 1,
            Toggle { group = 5148, mark = ref "Mark" },
            ui.frame("Mark", { picture = "row_on", width = width, height = height, depth = 2 }),
        }),
        win.picture("Sign", x + width / 2 - 60, 164, 120, sign),
        win.text("name", x + 24, 308, width - 48, 36, "", { size = 24 }),
        win.picture("Money", x + 24, 360, 36, money, { color = color }),
        win.text("num", x + 68, 360, width - 84, 36, ""),
    }
end

return object "FightEncourgeUI" {
    ui.panel "windows",
    win.shade("Ground", -6),
    win.frame("Frame", 186, 46, 908, 628, "window", { depth = -5 }),
    object "panel" {
        win.text("title", 224, 76, 600, 48, "", { size = 32, color = ui.color.accent }),
        win.sign("close-btn", 996, 72, "close"),
    },
    object "Grid" { offer("gold", 224, "fire", "gold_icon"), offer("diamon", 648, "lightning", "masonry_icon") },
    win.text("TotalInc", 224, 448, 832, 40, "", { size = 28, color = ui.color.accent }),
    win.text("EveryInc", 224, 492, 832, 32, "", { size = 20, color = ui.color.soft }),
    win.button("close", 632, 568, 168, 60, ""),
    win.gold("yes", 816, 564, 240, ""),
}
