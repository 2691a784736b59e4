-- How a window over the whole screen is put together: copy it to begin one. The page of people is a template of its own
-- and comes when it is first looked at.
local win = include "ui/windows.part"
local ui = win.ui

local things = {
    { "sword", 1, false, true }, { "potion_red", 0, 12 }, { "gem", 2, 3 }, { "helmet", 3 }, { "bow", 4 },
    { "scroll", 0, 8 }, { "key", 1 }, { "herb", 0, 5 }, { "", false }, { "", false }, { "", false }, { "", false },
}

return win.large("Looks", "", {
    win.column(24, 92, 1, { { "Things" }, { "People" }, { "Secrets", true } }),
    object "Things" {
        win.filters(216, 92, 380, 1, { { "All" }, { "Gear" }, { "Other" } }),
        win.many("Slots", things, function(i, file, quality, count, isBetter)
            return win.slot("Slot" .. i, 216 + (i - 1) % 4 * 100, 172 + math.floor((i - 1) / 4) * 100, 80, file, quality,
                count, isBetter)
        end),
        win.frame("Back", 632, 92, 624, 604, "panel", { depth = -1 }),
        win.heading("Gain", 656, 108, 576, "What it gains"),
        win.fact("Attack", 656, 160, 576, "Attack", "310", "+122"),
        win.fact("Defence", 656, 200, 576, "Defence", "48"),
        win.text("Hint", 656, 264, 576, 96, "Good steel forgives bad swordsmen. Once.", { size = 20, color = ui.color.soft }),
        win.bar("Progress", 656, 548, 576, 18, 0.6),
        win.text("Share", 656, 572, 576, 32, "96/160", { size = 20, align = "Center", color = ui.color.soft }),
        win.button("Sell", 656, 616, 200, 60, "Sell"),
        win.gold("Wear", 984, 608, 248, "Wear"),
    },
})
