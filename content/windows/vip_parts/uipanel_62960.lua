-- For developers: parts of the VIP window that no button of the game leads to.
local win = include "ui/windows.part"
local ui = win.ui

local function try(i, name, words)
    return win.button(name, 32, 120 + 76 * (i - 1), 520, 64, words)
end

return object "VipParts" {
    ui.panel "windows",
    win.ground(),
    win.text("Title", 32, 16, 800, 48, "VIP parts", { size = 32, color = ui.color.accent }),
    win.sign("Close", 1196, 12, "close"),
    object "Try" {
        try(1, "Cards", "The page with cards, and its buttons"), try(2, "Buy1", "Buy the Silver Card"),
        try(3, "Buy3", "Buy the Jade Card"), try(4, "Invest1", "Page for investing yuanbao"),
        try(5, "Invest2", "Page for investing each month"), try(6, "Invest3", "Page for investing as a VIP"),
    },
    win.heading("Heading", 620, 124, 628, "Charge activities"),
    ui.text("Activities", {
        text = "", size = 20, x = 620 - 640, y = 360 - 180, width = 628, align = "Left", pivot = { 0, 1 }, spacing = { 0, 14 },
    }),
    include "features/vip/cards/buy_panel.part",
}
