-- The bank, at the left of the bag.
local lines = include "ui/slot_lines.part"
local win, ui = lines.win, lines.ui
local things = include "ui/things.part"

return win.group("BagBank", 492, 384) {
    win.text("title", 222, 92, 130, 56, "", { size = 24, color = ui.color.accent }),
    win.text("hint", 360, 92, 402, 56, "", { size = 20, color = ui.color.soft, align = "Right" }),
    object "btnPanel" { lines.button("tidyBtn", 539, 636, 229) },
    lines.list("ItemPanel", 552, 20, 92, { things.slot "cell0" }),
}
