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

-- In place of the page. The list of gear beside it stays within reach.
local function panel(name, depth, parts)
    local all = {
        Panel { depth = depth },
        win.frame("Ground", 532, 88, 728, 612, "plain", { color = ui.color.ground, depth = -2, touch = true }),
        object "Background" {
            win.frame("Frame", 536, 92, 720, 604, "panel", { depth = -1 }),
            win.text("Label", 564, 108, 500, 40, "", { size = 28, color = accent }),
        },
        win.sign("CloseBtn", 1180, 104, "close"),
    }
    for _, part in ipairs(parts) do all[#all + 1] = part end
    return object(name)(all)
end

local function attribute(x, y, room)
    return win.group("ProItem", x + room / 2, y + 15) {
        win.text("Name", x, y, room - 56, 30, "", { size = 20, color = soft }),
        win.text("Value", x + room - 64, y, 64, 30, "", { size = 20, align = "Right", color = good }),
    }
end

local left, top, width, height = 556, 172, 336, 92

local entry = win.group("Item", left + width / 2, top + height / 2) {
    Widget { width = width, height = height, keepColliderFitted = true }, DragScroll {},
    win.frame("Row", left, top, width, height, "row", { depth = 1 }),
    win.frame("BG", left + 8, top + 8, 76, 76, "QualityBack0", { depth = 2 }),
    icon(left + 46, top + 46, 0.8, 3),
    win.text("NumLab", left + 8, top + 58, 70, 26, "", { size = 20, align = "Right", depth = 5 }),
    flag(left + 66, top - 2),
    win.picture("up", left + 296, top + 30, 32, "arrow_up", { color = good, depth = 4 }),
    win.text("TipLab1", left + 96, top + 12, 200, 34, "", { depth = 4 }),
    win.text("TipLab2", left + 96, top + 46, 200, 30, "", { size = 20, color = soft, depth = 4 }),
    win.group("ProGrid", left + 208, top + 46) { Grid { limit = 1, cellWidth = 224, cellHeight = 32, usesPivot = true } },
    attribute(left + 96, top + 31, 224),
}

local setting = panel("SetPanel", 30, {
    win.group("ScrollView", 896, 388) {
        Panel { depth = 31, clips = true, clipSize = { 688, 440 }, clipSoftness = { 0, 6 } }, ScrollView {},
        win.group("Grid", left + width / 2, top + height / 2) {
            Grid { limit = 2, cellWidth = width + 8, cellHeight = height + 8 },
        },
    },
    entry,
    ui.button("DownButton", win.place(556, 620, 324, 60, {
        ui.text("Label", { text = "", size = 24, width = 300, height = 52, y = 1, depth = 3, maxLines = 1 }),
    })),
})

local function gem(i, x)
    return win.group("Gem" .. i, x + 110, 330) {
        win.frame("Slot", x + 46, 216, 128, 128, "slot", { depth = 1 }),
        icon(x + 110, 280, 1.4, 2),
        win.group("ProGrid", x + 110, 382) { Grid { limit = 1, cellWidth = 220, cellHeight = 32 } },
        attribute(x, 367, 220),
    }
end

local upgrading = panel("UpGradePanel", 34, {
    object "Item" { gem(1, 620), gem(2, 952) },
    win.picture("Arrow", 872, 256, 48, "arrow_right", { color = accent }),
    object "Cost" {
        win.picture("Gem", 1010, 556, 36, "masonry_icon"), win.text("Label", 1056, 554, 120, 40, "", { size = 24 }),
    },
    ui.button("UpGradeButton", win.place(912, 608, 324, 68, {
        look = "gold",
        ui.text("Label", {
            text = "", size = 28, color = ui.color.ink, width = 300, height = 60, y = 1, depth = 3, maxLines = 1,
        }),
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
