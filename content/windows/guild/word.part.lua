-- A box in which somebody of the guild says one thing; Words.script.lua knows what.
local ui = include "ui/box.part"

return function(name)
    return ui.box(name, {
        ui.text("Words", { text = "", size = 24, width = 470, height = 130, y = 22, depth = 11, maxLines = 4 }),
        ui.answer("Ok", 0, -112, "gold"),
    })
end
