-- The page of the VIP window that sells yuanbao and gifts: cards that code copies, four in a row, and the box with what a
-- gift holds. The window's tabs are at its left.
local win = include "ui/windows.part"
local things = include "ui/things.part"
local ui = win.ui
local soft, accent = ui.color.soft, ui.color.accent

local left, top, width, height = 206, 92, 1052, 604
local stepX, stepY = 263, 302
local cardWidth, cardHeight = 255, 294

-- A line of a card, so many units below its upper edge.
local function words(name, y, high, settings)
    settings.text, settings.width, settings.height = "", settings.width or cardWidth - 20, high
    settings.y, settings.depth = cardHeight / 2 - y, 6
    return ui.text(name, settings)
end

local function card(name, own)
    local parts = {
        active = false,
        Widget { width = cardWidth, height = cardHeight, depth = 0, keepColliderFitted = true }, DragScroll {},
        ui.frame("Back", { picture = "row", width = cardWidth, height = cardHeight, depth = 0 }),
        ui.picture("Light", { picture = "light", width = 200, y = cardHeight / 2 - 70, depth = 1, color = "FFCF7348" }),
        object "image" {
            position = { 0, cardHeight / 2 - 70 },
            Sprite { atlas = "uiatlas/uiatlas_62930", picture = "62931", width = 114, height = 114, depth = 2 },
        },
        ui.frame("Price", { picture = "button_dark", width = cardWidth - 24, height = 56, y = 40 - cardHeight / 2, depth = 2 }),
        words("costlabel", cardHeight - 41, 44, { size = 26, color = accent }),
    }
    for _, part in ipairs(own) do parts[#parts + 1] = part end
    return object(name)(parts)
end

-- A bonus for the first purchase: words, and how much it is.
local yuanbao = card("item", {
    ui.picture("gold", { picture = "masonry_icon", width = 34, x = -50, y = cardHeight / 2 - 148, depth = 5 }),
    words("title", 148, 40, { size = 30, x = 16, width = 96 }),
    object "Given" { words("tip", 178, 26, { size = 20, color = soft }) },
    words("getlabel", 206, 26, {
        size = 20, color = ui.color.good, align = "Right", x = 44, width = 160,
        ui.text("tip", { text = "", size = 20, color = ui.color.good, align = "Left", x = 6, width = 74, height = 26, depth = 6 }),
    }),
})

local gift = card("bagitem", {
    words("itemname", 158, 60, { size = 24, maxLines = 2 }),
    words("getlabel", 206, 26, { size = 20, color = soft }),
})

-- --- What a gift holds ---

local x, inner = 392, 496

-- Beside the gift's name, to both sides.
local function flourish(name, at, turned)
    return object(name) {
        position = { at - 640, 360 - 224 },
        TextureWidget { width = 72, height = 18, depth = 2, part = turned and { 1, 0, -1, 1 } or { 0, 0, 1, 1 } },
    }
end

local box = object "GetWayUI" {
    active = false, Panel { depth = 40 },
    win.shade("Dim", -6),
    win.frame("Frame", 346, 156, 588, 408, "window", { depth = -5, touch = true }),
    object "Bg" { flourish("Texture1", 468), flourish("Texture2", 812, true) },
    win.text("Name", 504, 200, 272, 48, "", { size = 28, color = accent, align = "Center" }),
    win.sign("CloseBtn", 850, 178, "close"),
    object "buyGrid" {
        position = { 0, 360 - 340 }, Grid { cellWidth = 96, cellHeight = 96, usesPivot = true },
    },
    things.slot("ItemCell", { active = false }),
    win.text("Price", x, 462, 200, 56, "", { size = 28, color = accent }),
    ui.button("ChargeBtn", win.place(x + inner - 240, 456, 240, 68, {
        look = "gold",
        ui.text("name", { text = "", size = 28, color = ui.color.ink, y = 1, width = 216, height = 60, depth = 3, maxLines = 1 }),
    })),
}

return object "charge-bg" {
    active = false,
    object "bg1" {
        position = { left + width / 2 - 640, 360 - top - height / 2 },
        TextureWidget { width = width, height = height, depth = -4 },
    },
    object "charge-scroll" {
        position = { left + width / 2 - 640, 360 - top - height / 2 },
        Panel { depth = 10, clips = true, clipSize = { width, height }, clipSoftness = { 0, 2 } }, ScrollView {},
        yuanbao,
        object "Grid" {
            position = { (stepX - width) / 2, (height - stepY) / 2 },
            Grid { limit = 4, cellWidth = stepX, cellHeight = stepY },
            gift,
        },
    },
    win.text("NoGoods", 332, 370, 800, 60, "", {
        size = 24, color = soft, align = "Center", active = false,
    }),
    box,
}
