-- What was in a gift. It stands before the bag, where the tutorial can point into it.
local ui = include "ui/box.part"
local things = include "ui/things.part"

local step = 144
local function thing(i)
    return object("Thing" .. i) {
        things.slot("Icon", { y = 40 }),
        ui.text("Name", { text = "", size = 20, y = -32, width = step - 8, height = 56, depth = 11, maxLines = 2 }),
    }
end

return ui.box("Unpacked", {
    order = "conflict", width = 640, height = 380,
    object "Things" { thing(1), thing(2), thing(3), thing(4) },
    ui.answer("Take", 0, -120, "gold"),
})
