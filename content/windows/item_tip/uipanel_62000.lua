-- The tip of a thing, beside the cells of the bag. It is as high as what it tells; a press beside it closes it and is
-- heard there, too.
local win = include "ui/windows.part"
local ui = win.ui
local things = include "ui/things.part"

local left, top, width = 394, 124, 364

local facts = {}
for i = 1, 7 do facts[i] = { "", "", "" } end

return object "ToolTip" {
    ui.panel "tips",
    object "Beside" { Widget { width = 1898, height = 960, depth = -9, keepColliderFitted = true } },
    object "Card" {
        position = { left + width / 2 - 640, 360 - top + 32 },
        ui.frame("Ground", {
            picture = "plain", width = width + 52, height = 560, y = -6, color = ui.color.ground .. "F8", depth = -2, pivot = { 0.5, 1 },
            touch = true,
        }),
        ui.frame("Frame", { picture = "tooltip", width = width + 64, height = 568, depth = -1, pivot = { 0.5, 1 } }),
    },
    things.slot("Item", { x = left + 40 - 640, y = 360 - top - 40, touch = false }),
    win.text("Name", left + 96, top - 12, 212, 64, "", { size = 24, maxLines = 2 }),
    win.text("Kind", left + 96, top + 50, 268, 52, "", { size = 20, color = ui.color.soft, maxLines = 2 }),
    win.sign("close-btn", left + 320, top - 18, "close"),
    win.frame("Line", left, top + 108, width, 2, "plain", { color = ui.color.line }),
    -- All below are put in place by the script, under each other.
    win.many("Facts", facts, function(i)
        return object("Fact" .. i) { win.fact("Row", left, top, width, "", "", "") }
    end),
    object "Words" {
        ui.text("Text", {
            text = "", size = 20, color = ui.color.soft, x = left - 640, y = 360 - top, width = width, align = "Left",
            pivot = { 0, 1 }, depth = 6,
        }),
    },
    object "Price" {
        win.text("Label", left, top, 150, 32, "", { size = 20, color = ui.color.soft }),
        win.text("Amount", left + 292, top, 72, 32, "", { align = "Right" }),
        win.picture("Coin", left + 264, top, 32, "gold_icon"),
    },
    object "Buttons" {
        win.button("More1", left, top, 178, 60, ""), win.button("More2", left + 186, top, 178, 60, ""),
        win.button("More3", left, top + 68, 178, 60, ""), win.button("More4", left + 186, top + 68, 178, 60, ""),
        win.gold("Main", left, top, width, ""),
    },
}
