-- Asks before a VIP card is bought: the card that the player has, and the one that he is about to get.
local win = include "ui/windows.part"
local ui = win.ui
local atlas = "uiatlas/uiatlas_62960"

local function card(side, x)
    return object(side .. "Icon-bg") {
            position = { x, 140 }, Sprite { atlas = atlas, picture = "", kind = "Sliced", width = 248, height = 176, depth = 2 },
        },
        object(side .. "Icon") { position = { x, 140 }, Sprite { atlas = atlas, picture = "", width = 200, height = 126, depth = 3 } },
        ui.text(side .. "Name", { text = "", size = 26, x = x, y = 24, width = 240, height = 36, maxLines = 1 })
end

local function tip(i, y)
    return object("tipbg-" .. i) {
        position = { 0, y },
        ui.text("label", { text = "", width = 600, height = 34, color = ui.color.soft, maxLines = 1 }),
    }
end

local ownGround, ownIcon, ownName = card("sour", -176)
local newGround, newIcon, newName = card("dest", 176)

return object "BuyPanel" {
    active = false,
    Panel { depth = 30 },
    win.shade("Ground", -6),
    win.frame("Frame", 280, 44, 720, 612, "window", { depth = -5, touch = true }),
    ownGround, ownIcon, ownName, newGround, newIcon, newName,
    ui.picture("Arrow", { picture = "arrow_right", width = 44, y = 140, color = ui.color.accent }),
    tip(1, -20), tip(2, -52),
    ui.text("Contents", { text = "", size = 20, y = -126, width = 600, height = 104, color = ui.color.soft, maxLines = 4 }),
    win.gold("get-btn", 530, 562, 220, ""),
    win.sign("close-btn", 912, 70, "close"),
}
