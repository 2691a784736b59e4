-- The player has too few bound yuanbao for what he wants to buy.
local ui = include "ui/box.part"

return ui.box("YuanbaoOffer", {
    ui.text("Text", { text = "", size = 24, width = 496, height = 150, y = 20, depth = 11, maxLines = 0 }),
    ui.answer("cancelbtn", -128, -120, "dark"),
    ui.answer("confirmbtn", 128, -120, "gold"),
})
