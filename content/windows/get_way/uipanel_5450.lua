-- A thing, and the ways to it.
local ui = include "ui/box.part"
local things = include "ui/things.part"
local ways = include "windows/guide_tip/ways.part"

return ui.box("GetWay", {
    height = 500,
    things.slot("Item", { x = -200, y = 136, touch = false }),
    ui.text("Words", {
        text = "", size = 22, align = "Left", x = -140, y = 136, width = 384, height = 96, depth = 11, maxLines = 3,
    }),
    ways(40),
})
