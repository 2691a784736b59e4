-- The bag: filters, a list of slots, and what can be done with all of them.
local lines = include "ui/slot_lines.part"
local win, ui = lines.win, lines.ui

local function filter(name, x)
    local place = win.place(x, 92, 150, 56)
    return object(name) {
        position = { place.x, place.y },
        Widget { width = 150, height = 56, depth = 2, keepColliderFitted = true },
        ui.frame("Background", { picture = "common_btn_gray", width = 150, height = 56, depth = 2 }),
        ui.text("label", { text = "", size = 24, width = 138, height = 40, depth = 3, maxLines = 1 }),
    }
end

return object "BagPage" {
    win.group("bagPanel", 1023, 384) {
        object "topToggle" { filter("all", 790), filter("equip", 948), filter("use", 1106) },
        object "btnPanel" { lines.button("sellBtn", 790, 636, 229), lines.button("tidyBtn", 1027, 636, 229) },
        lines.list("ItemPanel", 466, 20, 94, {}),
    },
}
