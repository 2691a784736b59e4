-- For developers: what the points of the treasure hunt buy, as the list of these goods shows it.
local win = include "ui/windows.part"
local ui = win.ui
local things = include "ui/things.part"

local width, height = 370, 102
return object "HuntPoints" {
    ui.panel "windows",
    win.ground(),
    win.text("Title", 24, 20, 700, 48, "What hunts pay for", { size = 32, color = ui.color.accent }),
    win.sign("Close", 1196, 16, "close"),
    win.many("Kinds", { { "Materials" }, { "Gear" }, { "Gems" } }, function(i, word)
        return win.button(tostring(i), 24, 92 + 72 * (i - 1), 168, 64, word)
    end),
    -- Code lays six copies out around this point.
    win.group("List", 650, 330) {
        object "sellitem" {
            active = false,
            ui.frame("Row", { picture = "row", width = width, height = height, depth = 0 }),
            things.slot("item", { x = 54 - width / 2 }),
            object "itemname" { ui.text("Label", { text = "", x = 108 - width / 2, y = 28, width = 250, height = 32, align = "Left", depth = 6 }) },
            object "tip" { ui.text("Label", { text = "", size = 20, color = ui.color.soft, x = 108 - width / 2, y = -20, width = 150, height = 52, align = "Left", depth = 6, maxLines = 2 }) },
            object "buybtn" {
                position = { width / 2 - 56, -22 }, ui.frame("Back", { picture = "field", width = 96, height = 44, depth = 1 }),
                object "label" { ui.text("Label", { text = "", size = 24, width = 84, height = 34, depth = 6 }) },
            },
        },
    },
    win.sign("Before", 520, 620, "arrow_left"),
    win.pair("Page", 590, 620, 100, 56, "Center"),
    win.sign("After", 700, 620, "arrow_right"),
}
