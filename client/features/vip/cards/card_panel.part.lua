-- The cards that make one a VIP, in a panel over the levels.
local win = include "ui/windows.part"
local ui = win.ui
local atlas = "uiatlas/uiatlas_62960"
local width, height = 260, 436 -- of a card

local card = object "VipCardItem" {
    active = false,
    object "kuangSprite" { Sprite { atlas = atlas, picture = "", kind = "Sliced", width = width, height = height, depth = 2 } },
    object "itemSprite" { position = { 0, 155 }, Sprite { atlas = atlas, picture = "", width = 160, height = 101, depth = 3 } },
    ui.text("name", { text = "", size = 26, y = 84, width = 220, height = 36, color = ui.color.accent, maxLines = 1 }),
    ui.text("desp", { text = "", size = 20, y = -32, width = 236, height = 196, color = ui.color.soft, maxLines = 8 }),
    ui.button("BuyBtn", {
        y = -166, width = 200, height = 64, look = "gold",
        ui.text("Label", { text = "", size = 26, color = ui.color.ink, y = 1, width = 180, height = 56, maxLines = 1 }),
    }),
}

return object "VipCardSmallPanel" {
    active = false,
    Panel { depth = 30 },
    win.shade("Ground", -6),
    win.frame("Frame", 166, 66, 948, 608, "window", { depth = -5, touch = true }),
    win.text("Title", 210, 100, 600, 48, "", { size = 32, color = ui.color.accent }),
    win.sign("CloseBtn", 1010, 96, "close"),
    object "ItemPanel" {
        position = { 0, -8 },
        object "Grid" { Grid { cellWidth = width + 24, cellHeight = height, usesPivot = true } },
        card,
    },
    object "BgObj" {
        object "warning" {
            win.text("Label", 240, 592, 800, 40, "", { size = 20, color = ui.color.faint, align = "Center" }),
        },
    },
}
