-- A title, a few lines, and a button to close it.
local ui = include "ui/box.part"

return function(name)
    return ui.box(name, {
        ui.text("Words", { text = "", size = 24, width = 480, height = 150, y = 20, depth = 11, maxLines = 4 }),
        ui.answer("confirmbtn", 0, -112, "dark"),
    })
end
