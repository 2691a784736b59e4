local ui = include "ui/box.part"

-- A name on the left and what the character has on the right.
local function fact(name, field, value, y)
    return object(name) {
        position = { 0, y },
        ui.text("lable", { text = "", x = -240, align = "Left", size = 22, width = 180, height = 32, depth = 11, color = ui.color.soft }),
        object(field) {
            position = { -50, 0 },
            ui.text(value, { text = "", align = "Left", size = 22, width = 290, height = 32, depth = 11, markup = false }),
        },
    }
end

return ui.box("MessageValidateUI", {
    height = 480,
    fact("ActorName", "LableNameBG", "Name", 140),
    fact("ActorVocation", "LableVocationBG", "Vocation", 102),
    fact("ActorLevel", "LableLevelBG", "Level", 64),
    ui.text("tipslab", { text = "", size = 22, width = 496, height = 60, y = 10, depth = 11 }),
    object "Input" {
        position = { 60, -76 },
        Sprite { atlas = ui.atlas, picture = "field", kind = "Sliced", width = 240, height = 60, depth = 10, keepColliderFitted = true },
        TextInput { label = ref "Typed", limit = 8 },
        ui.text("Typed", { text = "", align = "Left", x = -104, size = 24, width = 208, height = 36, depth = 11, maxLines = 1 }),
        ui.text("Label", { text = "", align = "Left", x = -300, size = 20, width = 100, height = 32, depth = 11, color = ui.color.soft }),
        ui.text("Validatelable", { text = "", align = "Right", x = -136, size = 30, width = 80, height = 44, depth = 11, color = ui.color.accent }),
    },
    ui.answer("cancelbtn", -128, -178, "dark"),
    ui.answer("confirmbtn", 128, -178, "gold"),
})
