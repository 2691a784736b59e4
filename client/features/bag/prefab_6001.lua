-- The bag: filters, a list of slots, and what can be done with all of them.
local lines = include "ui/slot_lines.part"
local win, ui = lines.win, lines.ui

return object "BagPage" {
    win.group("bagPanel", 1023, 384) {
        object "topToggle" { win.tab("all", 790, 150), win.tab("equip", 948, 150), win.tab("use", 1106, 150) },
        object "btnPanel" { lines.button("sellBtn", 790, 636, 229), lines.button("tidyBtn", 1027, 636, 229) },
        lines.list("ItemPanel", 466, 20, 94, {}),
    },
}
