-- Gifts that the mall sells to VIPs, where its goods would stand. The script makes a card for each of them.
local win = include "ui/windows.part"
local ui = win.ui
local things = include "ui/things.part"

local left, top, width, height = 208, 92, 1048, 604
local card, gap = 338, 17

return object "MallGifts" {
    ui.panel "windows",
    win.text("Title", left, top, width, 40, "", { size = 24, color = ui.color.soft }),
    win.group("Scroll", left + width / 2, top + 48 + 278) {
        Panel { depth = 1, clips = true, clipSize = { width, 556 } },
        ScrollView { axis = "Horizontal" },
        object "Grid" { position = { (card - width) / 2, 0 }, Grid { cellWidth = card + gap } },
    },
    object "Card" {
        active = false,
        Sprite { atlas = ui.atlas, picture = "panel", kind = "Sliced", width = card, height = 548, depth = 0, keepColliderFitted = true },
        DragScroll {},
        ui.picture("Light", { picture = "light", width = 320, y = 150, color = "FFB34760", depth = 1 }),
        things.slot("Slot", { y = 150, scale = 1.4 }),
        ui.text("Name", { text = "", size = 26, y = 60, width = card - 32, height = 40, depth = 6 }),
        ui.text("Inside", { text = "", size = 20, color = ui.color.soft, y = -30, width = card - 48, height = 116, depth = 6, maxLines = 4 }),
        ui.text("Left", { text = "", size = 20, color = ui.color.soft, y = -122, width = card - 48, height = 30, depth = 6 }),
        ui.picture("Coin", { picture = "masonry_icon", width = 36, x = -34, y = -166, depth = 6 }),
        ui.text("Price", { text = "", size = 28, x = -8, y = -166, align = "Left", width = 100, height = 40, depth = 6 }),
        ui.button("Buy", {
            y = -226, width = card - 48, height = 68, depth = 4,
            ui.text("Label", { text = "", size = 24, width = card - 72, height = 50, depth = 6, maxLines = 1 }),
        }),
    },
}
