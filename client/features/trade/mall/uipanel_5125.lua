-- The mall: tabs at the left, labels of the chosen one above its goods, and at the right the good that is bought.
local win = include "ui/windows.part"
local ui = win.ui
local soft, accent = ui.color.soft, ui.color.accent

-- Code gives the list 325 × 235 units of its own page: this is how large one is. Goods are drawn in the usual size.
local unit = 2.25
local left, top = 208, 160
local width, height = 325 * unit, 235 * unit
local rowWidth, rowHeight = 354, 108
local stepX, stepY = 362, 116

-- A tab or a label. Code copies the first one, and sets picture and letters.
local function choice(x, y, width, height, picture, settings)
    settings = win.place(x, y, width, height, settings)
    settings.picture, settings.depth, settings.touch = picture, 2, true
    -- Code shades the letters of the chosen one; they stay white.
    settings[#settings + 1] = ui.text("Name", {
        text = "", size = 24, width = width - 12, height = height - 12, maxLines = 1, gradientBottom = "FFFFFF",
    })
    return ui.frame("Item", settings)
end

-- Where `MakeSlot` puts a thing. Taps go through to the row behind it.
local function slot(x, y)
    local function layer(name, picture, depth)
        return ui.frame(name, { picture = picture, width = 80, x = x, y = y, depth = depth })
    end
    return layer("GOODS", "slot", 2), layer("ItemBG", "QualityBack0", 3), layer("wupinkuang", "itembg_gray", 5),
        object "imageSprite" {
            position = { x, y }, scale = 0.86,
            Sprite { width = 80, height = 80, depth = 4 },
        }
end

-- The sign of a money; the mark is for what can't be traded.
local function money(x, y)
    return ui.picture("Icon", { picture = "gold_icon", width = 32, x = x, y = y, depth = 4 }),
        ui.picture("Icon1", { picture = "knot", width = 32, x = x, y = y, depth = 5 })
end

-- A word on the corner of a slot.
local function badge(name, x, y, width, color)
    return ui.frame(name, {
        picture = "plain", color = color, width = width, height = 26, x = x, y = y, depth = 7, active = false,
        ui.text("Label", { text = "", size = 18, width = width - 8, height = 24, depth = 8, maxLines = 1 }),
    })
end

local function group(name, ...) return object(name) { ... } end

local slotX, textX = 54 - rowWidth / 2, 108 - rowWidth / 2
local background, ground, frame, picture = slot(slotX, 0)
local good = object "ItemSell" {
    active = false,
    Widget { width = rowWidth, height = rowHeight, depth = 0, keepColliderFitted = true }, DragScroll {},
    object "dikuang" {
        ui.frame("Back", { picture = "row", width = rowWidth, height = rowHeight, depth = 0 }),
        ui.frame("select", { picture = "row_on", width = rowWidth, height = rowHeight, depth = 1, active = false }),
    },
    background, ground, frame, picture,
    ui.text("Item_Name", { text = "", x = textX, y = 22, width = rowWidth - 120, height = 32, align = "Left", maxLines = 1, depth = 6 }),
    object "totalPrice" {
        ui.text("Count", { text = "", size = 24, x = textX + 40, y = -22, width = 80, height = 32, align = "Left", depth = 6 }),
        ui.text("name", {
            text = "", size = 20, color = soft, x = rowWidth / 2 - 12, y = -22, width = 112, height = 28, align = "Right", depth = 6,
        }),
        money(textX + 16, -22),
    },
    object "needVip" {
        active = false,
        ui.text("Count", { text = "", color = accent, x = textX, y = -22, width = 220, height = 32, align = "Left", depth = 6 }),
    },
    badge("Prop_Price_Sprite", slotX - 16, 40, 52, "A8382A"),
    badge("itemTag", slotX, -36, 74, "2A5F94"),
}

-- --- The chosen good ---

local x, inner = 971, 269 -- of what stands in the frame

-- Its name at the left, the amount with its money at the right.
local function price(name, y, size)
    local sign, mark = money(x + inner - 114 - 640, 360 - y - 18)
    return group(name,
        win.text("name", x, y, 110, 36, "", { color = soft }), sign, mark,
        win.text("Count", x + inner - 94, y, 94, 36, "", { size = size, align = "Right" }))
end

local detail = object "BuyDetail_UI" {
    win.frame("Back", 955, 92, 301, 604, "panel", { depth = -1 }),
    win.text("Item_Name", x, 106, inner, 40, "", { size = 26 }),
    ui.frame("itemTag", win.place(x, 286, inner, 32, {
        picture = "plain", color = "A8382A", depth = 1, active = false,
        ui.text("Label", { text = "", size = 20, width = inner - 12, height = 28, maxLines = 1 }),
    })),
    object "Detail_Item" {
        ui.text("PropExplain", {
            text = "", size = 20, color = soft, align = "Left", pivot = { 0, 1 }, x = x - 640, y = 360 - 152, width = inner,
            height = 126, maxLines = 5,
        }),
        win.frame("Line", x, 330, inner, 2, "plain", { color = ui.color.line }),
        group("number_limit",
            win.text("name", x, 344, 190, 36, "", { color = soft }),
            win.text("number", x + inner - 70, 344, 70, 36, "", { align = "Right" })),
        price("Prop_Price", 384),
        group("Prop_Count",
            win.text("name", x, 424, inner, 32, "", { color = soft }),
            ui.button("Sub_btn", win.place(x, 460, 64, 60, { icon = "minus" })),
            ui.button("Add_btn", win.place(x + inner - 64, 460, 64, 60, { icon = "plus" })),
            ui.text("Count", win.place(x + 72, 460, inner - 144, 60, {
                text = "1", size = 28, maxLines = 1, depth = 6,
                ui.frame("Sprite", { picture = "field", width = inner - 144, height = 60, depth = 2, touch = true }),
            }))),
        price("totalPrice", 548, 26),
        win.gold("Buy_btn", x, 612, inner, ""),
    },
}

-- Keys are named after what they type.
local function key(i, name)
    local settings = win.place(690 + 80 * ((i - 1) % 3), 384 + 72 * math.floor((i - 1) / 3), 72, 64)
    if name == "back" then
        settings.icon = "arrow_left"
    else
        settings[1] = ui.text("Label", { text = name == "qure" and "" or name, size = 26, width = 60, height = 50, maxLines = 1 })
    end
    return ui.button(name, settings)
end

local keyboard = object "keybord" {
    active = false, Panel { depth = 30 },
    win.frame("Back", 670, 364, 272, 320, "tooltip", { touch = true }),
    win.many("Grid", { { "1" }, { "2" }, { "3" }, { "4" }, { "5" }, { "6" }, { "7" }, { "8" }, { "9" }, { "back" }, { "0" }, { "qure" } }, key),
}

-- --- The quick purchase ---

x, inner = 392, 496
local quickBackground, quickGround, quickFrame, quickPicture = slot(x + 40 - 640, 360 - 264)
local quick = object "Buy_window" {
    active = false, Panel { depth = 50 },
    win.shade("BG", -6),
    win.frame("Frame", 346, 186, 588, 388, "window", { depth = -5, touch = true }),
    object "ItemSell" {
        quickBackground, quickGround, quickFrame, quickPicture,
        win.text("Item_Name", x + 100, 226, inner - 100, 36, "", { size = 26 }),
        group("Prop_Price",
            win.text("name", x + 100, 268, 90, 32, "", { color = soft }), money(x + 206 - 640, 360 - 284),
            win.text("Count", x + 230, 268, 120, 32, "")),
    },
    group("Prop_Count",
        win.text("name", x, 340, 150, 60, "", { color = soft }),
        ui.button("Sub_btn", win.place(x + 240, 340, 64, 60, { icon = "minus" })),
        win.text("Count", x + 312, 340, 112, 60, "1", { size = 28, align = "Center" }),
        ui.button("Add_btn", win.place(x + 432, 340, 64, 60, { icon = "plus" }))),
    group("totalPrice",
        win.text("name", x, 416, 150, 40, "", { color = soft }), money(x + inner - 150 - 640, 360 - 436),
        win.text("Count", x + inner - 126, 416, 126, 40, "", { size = 26, align = "Right" })),
    win.gold("goumaiBtn", x + inner - 240, 474, 240, ""),
}

return object "ShopSystemUI" {
    ui.panel "windows",
    object "RootWin" {
        object "BackGround" { win.frame("bg1", -309, -120, 1898, 960, "plain", { color = ui.color.ground, depth = -6, touch = true }) },
    },
    object "ClassListRight" {
        position = { 108 - 640, 360 - 124 }, Grid { limit = 1, cellWidth = 168, cellHeight = 72 },
        choice(556, 328, 168, 64, "no_select", {
            ui.picture("iconTag", { picture = "radio_mark", width = 30, x = 72, y = 20, depth = 4, color = "FF5A3C", active = false }),
        }),
    },
    object "ClassListLeftTop" {
        position = { left + 69.5 - 640, 360 - 120 }, Grid { cellWidth = 148, cellHeight = 64 },
        choice(570, 332, 139, 56, "common_btn_gray", {}),
    },
    object "ItemPage" {
        position = { left + width / 2 - 640, 360 - top - height / 2 }, scale = unit,
        object "Scroll" {
            position = { 0.5, 214.5 },
            Panel { depth = 10, clips = true, clipSoftness = { 0, 2 } },
            ScrollView {},
            object "Grid" {
                position = { stepX / unit / 2 - 163, -97 - stepY / unit / 2 }, scale = 1 / unit,
                Grid { limit = 2, cellWidth = stepX, cellHeight = stepY },
            },
        },
        good,
    },
    detail, keyboard, quick,
}
