-- The gems' page: the piece in its rings, and its four sockets around it.
local win = include "ui/windows.part"
local ui = win.ui
local things = include "ui/things.part"
local accent, soft, good = ui.color.accent, ui.color.soft, ui.color.good
local forge = "uiatlas/uiatlas_62500"

-- A picture that code takes from an atlas, in its own size of 80.
local function icon(x, y, scale, depth)
    return win.group("Icon", x, y) { scale = scale, Sprite { width = 80, height = 80, depth = depth } }
end

local function flag(x, y)
    return win.picture("Flag", x, y, 28, "radio_mark", { color = "FF5A3C", depth = 7 })
end

-- --- Sockets ---

local function socket(i, x, y)
    local middle = x + 116
    return win.group("Frame" .. i, middle, y + 143) {
        Widget { width = 232, height = 286, keepColliderFitted = true },
        win.frame("UnSelect", x, y, 232, 286, "panel", { depth = 1 }),
        win.frame("Select", x, y, 232, 286, "row_on", { depth = 1 }),
        win.frame("Slot", middle - 44, y + 20, 88, 88, "slot", { depth = 2 }),
        win.picture("LockIcon", middle - 20, y + 44, 40, "lock", { color = ui.color.faint, depth = 3 }),
        win.picture("Add", middle - 20, y + 44, 40, "plus", { color = accent, depth = 3 }),
        icon(middle, y + 64, 0.92, 3),
        flag(middle + 30, y + 8),
        win.text("TipLab", x + 12, y + 120, 208, 32, "", { align = "Center" }),
        win.text("TipLab1", x + 16, y + 124, 200, 90, "", { align = "Center", size = 20, maxLines = 3 }),
        win.group("ProGrid", middle, y + 172) { Grid { limit = 1, cellWidth = 208, cellHeight = 32 } },
        win.group("ProItem", middle, y + 172) {
            win.text("NameValue", x + 12, y + 156, 208, 32, "", { align = "Center" }),
        },
    }
end

local function ring(i)
    return object("round" .. i) {
        Panel { depth = 5 + i },
        Sprite { atlas = forge, picture = "round" .. i, width = 240, height = 240, color = "FFFFFFB0" },
    }
end

-- --- Panels ---

-- Before the page, which hears no taps meanwhile.
local function panel(name, x, y, width, height, parts)
    local all = {
        Panel { depth = 30 },
        win.frame("Ground", 528, 80, 752, 640, "plain", { color = "140F10A0", depth = -3, touch = true }),
        win.frame("Card", x - 12, y - 12, width + 24, height + 24, "plain", { color = "2A2023", depth = -2 }),
        object "Background" {
            win.frame("Frame", x - 20, y - 20, width + 40, height + 40, "window", { depth = -1 }),
            win.text("Label", x + 20, y + 16, width - 100, 40, "", { size = 28, color = accent }),
        },
        win.sign("CloseBtn", x + width - 76, y + 8, "close"),
    }
    for _, part in ipairs(parts) do all[#all + 1] = part end
    return object(name)(all)
end

local left, width, height = 636, 500, 92

local function attribute(x, y, room)
    return win.group("ProItem", x + room / 2, y + 15) {
        win.text("Name", x, y, room - 56, 30, "", { size = 20, color = soft }),
        win.text("Value", x + room - 64, y, 64, 30, "", { size = 20, align = "Right", color = good }),
    }
end

local entry = win.group("Item", left + width / 2, 214) {
    Widget { width = width, height = height, keepColliderFitted = true }, DragScroll {},
    win.frame("Row", left, 168, width, height, "row", { depth = 1 }),
    win.frame("BG", left + 8, 176, 76, 76, "QualityBack0", { depth = 2 }),
    icon(left + 46, 214, 0.8, 3),
    win.text("NumLab", left + 8, 226, 70, 26, "", { size = 20, align = "Right", depth = 5 }),
    flag(left + 66, 166),
    win.picture("up", left + 456, 198, 32, "arrow_up", { color = good, depth = 4 }),
    win.text("TipLab1", left + 100, 178, 350, 34, "", { depth = 4 }),
    win.text("TipLab2", left + 100, 214, 350, 30, "", { size = 20, color = soft, depth = 4 }),
    win.group("ProGrid", left + 270, 214) { Grid { limit = 1, cellWidth = 340, cellHeight = 32, usesPivot = true } },
    attribute(left + 100, 199, 340),
}

local setting = panel("SetPanel", 616, 104, 540, 560, {
    object "ScrollView" {
        position = { left + width / 2 - 640, 360 - 370 },
        Panel { depth = 31, clips = true, clipSize = { width + 8, 400 }, clipSoftness = { 0, 6 } }, ScrollView {},
        object "Grid" { position = { 0, 150 }, Grid { limit = 1, cellWidth = width, cellHeight = height + 8 } },
    },
    entry,
    ui.button("DownButton", win.place(left, 586, width, 60, {
        ui.text("Label", { text = "", size = 24, width = width - 24, height = 52, y = 1, depth = 3, maxLines = 1 }),
    })),
})

local function gem(i, x)
    return win.group("Gem" .. i, x + 110, 330) {
        win.frame("Slot", x + 62, 232, 96, 96, "slot", { depth = 1 }),
        icon(x + 110, 280, 1, 2),
        win.group("ProGrid", x + 110, 362) { Grid { limit = 1, cellWidth = 220, cellHeight = 32 } },
        attribute(x, 347, 220),
    }
end

local upgrading = panel("UpGradePanel", 616, 144, 540, 440, {
    object "Item" { gem(1, 640), gem(2, 912) },
    win.picture("Arrow", 866, 260, 40, "arrow_right", { color = accent }),
    object "Cost" {
        win.picture("Gem", 816, 432, 36, "gem"), win.text("Label", 862, 430, 120, 40, "", { size = 24 }),
    },
    ui.button("UpGradeButton", win.place(756, 492, 260, 68, {
        look = "gold",
        ui.text("Label", { text = "", size = 28, color = ui.color.ink, width = 236, height = 60, y = 1, depth = 3, maxLines = 1 }),
    })),
})

return object "JewelPage" {
    Panel { depth = 5 },
    win.picture("Light", 696, 194, 400, "light", { color = "FFB34750", depth = 0 }),
    win.group("Mid_Round", 896, 394) {
        ring(1), ring(2), win.group("EffectPoint", 896, 394) { Widget { width = 2, height = 2 } },
    },
    object "Icon" {
        Panel { depth = 8 }, things.slot("Good", { x = 896 - 640, y = 360 - 394, scale = 1.4 }),
    },
    object "JewelFrame" { socket(1, 540, 96), socket(2, 1020, 96), socket(3, 540, 406), socket(4, 1020, 406) },
    setting, upgrading,
}
