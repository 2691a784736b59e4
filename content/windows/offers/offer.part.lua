-- A small window about one thing from the bag. With `room`, up to five other things stand in it.
local ui = include "ui/box.part"
local things = include "ui/things.part"

return function(name, room)
    local inside, middle = {}, room and 50 or 0
    for i = 1, room and 5 or 0 do
        inside[i] = things.slot("Thing" .. i, { x = 92 * (i - 1) - 200, y = -48, active = false })
    end
    return ui.box(name, {
        height = room and 460 or 360,
        things.slot("Item", { x = -200, y = 44 + middle, touch = false }),
        ui.text("Words", {
            text = "", size = 22, align = "Left", x = -140, y = 44 + middle, width = 384, height = 96, depth = 11, maxLines = 3,
        }),
        object "Inside"(inside),
        ui.answer("cancelbtn", -128, -112 - middle, "dark"),
        ui.answer("confirmbtn", 128, -112 - middle, "gold"),
    })
end
