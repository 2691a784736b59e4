-- How many of a pile are used or sold.
local ui = include "ui/box.part"
local things = include "ui/things.part"

return ui.box("Batch", {
    height = 400,
    things.slot("Item", { x = -200, y = 76, touch = false }),
    ui.text("Name", { text = "", size = 24, align = "Left", x = -140, y = 92, width = 380, height = 36, depth = 11 }),
    ui.text("Worth", {
        text = "", size = 20, align = "Left", x = -140, y = 58, width = 380, height = 30, depth = 11, color = ui.color.soft,
    }),
    ui.button("Fewer", { icon = "minus", x = -218, y = -24, width = 60, height = 56, depth = 12 }),
    object "Bar" {
        position = { 0, -24 },
        ui.slider("Slider", { width = 328, value = 1 }),
    },
    ui.button("More", { icon = "plus", x = 218, y = -24, width = 60, height = 56, depth = 12 }),
    ui.answer("cancelbtn", -128, -134, "dark"),
    ui.answer("confirmbtn", 128, -134, "gold"),
})
