-- How to get on: words, or up to four ways to choose from. Buttons are named after the places of their ways.
local ui = include "ui/box.part"

local ways = { position = { 0, 0 } }
for i = 0, 3 do ways[i + 1] = ui.button(tostring(i), {
    y = 84 - 72 * i, width = 420, height = 64, depth = 12,
    ui.text("Label", { text = "", size = 24, width = 396, height = 44, y = 1, depth = 13, maxLines = 1 }),
}) end

return ui.box("GuideTip", {
    height = 400,
    ui.text("Words", { text = "", size = 24, width = 480, height = 150, y = 28, depth = 11, maxLines = 5 }),
    object "Ways" (ways),
})
