-- How to get on: words, or up to four ways to choose from.
local ui = include "ui/box.part"
local ways = include "windows/guide_tip/ways.part"

return ui.box("GuideTip", {
    height = 400,
    ui.text("Words", { text = "", size = 24, width = 480, height = 150, y = 28, depth = 11, maxLines = 5 }),
    ways(84),
})
