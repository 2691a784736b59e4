-- The shop beside the bag: two tabs, and below them a list of packs.
local win = include "ui/windows.part"
local ui = win.ui
local soft = ui.color.soft

local left, width, height = 790, 466, 532
local rowHeight = 100

-- A thing, how many of it, and what they cost together.
local edge = width / 2
local pack = ui.frame("item", {
    picture = "role_di1", width = width, height = rowHeight, depth = 1, touch = true, active = false, DragScroll {},
    object "item" {
        position = { 54 - edge, 0 }, Widget { width = 80, height = 80, depth = 2, keepColliderFitted = true }, DragScroll {},
        ui.frame("Slot", { picture = "slot", width = 80, depth = 2 }),
        ui.frame("quality", { picture = "QualityBack0", width = 80, depth = 3 }),
        object "item" { scale = 0.86, Sprite { width = 80, height = 80, depth = 4 } },
    },
    ui.text("name", { text = "", x = 108 - edge, y = 24, width = width - 122, height = 32, align = "Left", maxLines = 1 }),
    ui.text("count", { text = "", size = 20, color = soft, x = 108 - edge, y = -24, width = 90, height = 30, align = "Left" }),
    -- Code gives the sign its own size, which is much.
    object "gold" {
        position = { 218 - edge, -24 }, scale = 0.6,
        ui.picture("icon", { picture = "gold_icon", width = 52, depth = 3 }),
        ui.picture("lock", { picture = "knot", width = 52, depth = 4 }),
        ui.text("Label", { text = "", size = 40, x = 36, width = 134, height = 54, align = "Left" }),
    },
    ui.button("buy", {
        x = edge - 72, y = -16, width = 120, height = 56, depth = 2,
        ui.text("Label", { text = "", size = 24, width = 104, height = 44, depth = 4, maxLines = 1 }),
    }),
})

return object "Shop" {
    object "panel" {
        object "topToggle" { win.tab("Medicain", left, 229), win.tab("item", left + 237, 229) },
        win.group("scroll", left + width / 2, 160 + height / 2) {
            Panel { depth = 8, clips = true, clipSize = { width, height }, clipSoftness = { 0, 4 } },
            ScrollView {},
            pack,
            object "Grid" {
                position = { 0, (height - rowHeight) / 2 }, Grid { limit = 1, cellWidth = width, cellHeight = rowHeight + 8 },
            },
        },
    },
}
