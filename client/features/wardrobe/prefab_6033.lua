-- The wardrobe: what the player wears of it and how far it has come; before that, the list of looks with a figure that
-- tries them on, and the panel in which he gives things away.
local win = include "ui/windows.part"
local ui = win.ui
local things = include "ui/things.part"

local left, width = 790, 466
local soft, accent = ui.color.soft, ui.color.accent

local function dot(name, x, y)
    return ui.picture(name, { picture = "radio_mark", width = 30, x = x, y = y, depth = 9, color = "FF5A3C", active = false })
end

local function button(name, x, y, width, height, look, label)
    return ui.button(name, win.place(x, y, width, height, {
        look = look, dot("RedPoint", width / 2 - 10, height / 2 - 8),
        ui.text(label or "Label", {
            text = "", size = 24, width = width - 24, height = height - 8, y = 1, depth = 3, maxLines = 1,
            color = look == "gold" and ui.color.ink or nil,
        }),
    }))
end

-- --- The page ---

local function attribute(i)
    return win.text("attr_" .. i, left + 4, 440 + 34 * i, width - 8, 30, "", { color = soft })
end

local main = object "MainUI" {
    win.group("Sprite", left + width / 2, 130) { TextureWidget { width = width, height = 76, depth = 1 } },
    object "Bg" { win.section("top", left, 166, width), win.section("mid", left, 306, width), win.section("down", left, 400, width) },
    object "PrePutInItem" {
        object "FashionEquipCell" { active = false, things.slot "ActionIcon" },
        win.group("Grid", left + 40, 248) { Grid { limit = 3, cellWidth = 92, cellHeight = 92 } },
    },
    -- All of it is tapped.
    win.group("IsShow", 1072, 248) {
        Widget { width = 184, height = 64, pivot = { 0, 0.5 }, keepColliderFitted = true },
        Toggle { mark = ref "Mark" },
        ui.picture("Box", { picture = "switch", width = 56, height = 32, x = 28, depth = 2 }),
        ui.picture("Mark", { picture = "switch_on", width = 56, height = 32, x = 28, depth = 3 }),
        ui.text("Label1", { text = "", size = 20, x = 66, align = "Left", width = 118, height = 56, maxLines = 2 }),
    },
    win.text("titleLabel", left + 4, 342, 120, 32, "", { size = 24 }),
    win.group("progress", left + width / 2, 384) {
        Sprite { atlas = ui.atlas, picture = "groove", kind = "Sliced", width = width, height = 14, depth = 2 },
        ProgressBar { filled = ref "Fill" },
        object "Fill" {
            position = { -width / 2, 0 },
            Sprite {
                atlas = ui.atlas, picture = "fill", kind = "Sliced", width = width, height = 14, depth = 3,
                pivot = { 0, 0.5 }, color = accent,
            },
        },
        win.pair("Label", left + width - 204, 342, 200, 32, "Right"),
    },
    attribute(0), attribute(1), attribute(2), attribute(3), attribute(4),
    win.text("fightPower", left + width - 150, 398, 146, 32, "", { align = "Right", color = accent }),
    button("putinbtn", left, 632, 229, 68), button("FashionListBtn", left + 237, 632, 229, 68, "gold"),
}

-- --- The list of looks ---

local listLeft, listWidth, listTop, listHeight, step = 656, 594, 216, 404, 96

local function tab(name)
    local width, height = 190, 56
    return object(name) {
        active = false,
        ui.frame("Row", { picture = "row", width = width, height = height, depth = 2 }),
        Widget { width = width, height = height, depth = 2, keepColliderFitted = true },
        ui.frame("Selected", { picture = "row_on", width = width, height = height, depth = 3, active = false }),
        ui.text("Label", { text = "", size = 24, width = width - 40, height = 40, depth = 4, maxLines = 1 }),
        dot("RedPoint", width / 2 - 10, height / 2 - 8),
    }
end

local function use(i)
    return object(tostring(i)) {
        position = { 30 * i, 0 },
        ui.picture("Place", { picture = "star", width = 26, depth = 5, color = "00000080" }),
        ui.picture("showsprite", { picture = "star", width = 26, depth = 6, color = accent, active = false }),
    }
end

local rowWidth = listWidth - 8
local look = object "EquipCell" {
    active = false,
    Sprite {
        atlas = ui.atlas, picture = "row", kind = "Sliced", width = rowWidth, height = step - 8, depth = 1,
        keepColliderFitted = true,
    },
    DragScroll {},
    things.slot("ActionIcon", {
        x = 46 - rowWidth / 2, scale = 0.9, touch = false,
        -- Behind all of the row.
        ui.frame("selectImg", {
            picture = "row_on", width = rowWidth / 0.9, height = (step - 8) / 0.9, x = (rowWidth / 2 - 46) / 0.9, depth = 1,
            active = false,
        }),
    }),
    ui.text("NameLabel", { text = "", x = 100 - rowWidth / 2, y = 18, align = "Left", width = 360, height = 30, depth = 6 }),
    ui.text("StaticLabel1", {
        text = "", size = 20, x = 100 - rowWidth / 2, y = -18, align = "Left", width = 110, height = 28, depth = 6, color = soft,
    }),
    object "Grid" { position = { 228 - rowWidth / 2, -17 }, use(0), use(1), use(2) },
    ui.picture("putinsign", { picture = "check_mark", width = 44, x = rowWidth / 2 - 40, depth = 6, color = ui.color.good, active = false }),
    dot("RedPoint", rowWidth / 2 - 12, step / 2 - 16),
}

local list = object "FashionListPanel" {
    active = false,
    Panel { depth = 20 },
    win.cover(200, 84, 1064, 624),
    win.sign("CloseBtn", 1186, 94, "close"),
    object "my-fashion" { win.text("Label", listLeft + 4, 96, 400, 44, "", { size = 26, color = accent }) },
    win.group("RoleModelPanel", 430, 400) {
        Widget { width = 430, height = 600, depth = 1, keepColliderFitted = true },
        ui.picture("Light", { picture = "light", width = 600, depth = 1, color = "FFB34738" }),
        win.text("name", 240, 100, 380, 36, "", { size = 24, align = "Center", markup = false }),
        -- Wings fade out before they reach the pages, the list and his name.
        object "RoleModel" {
            position = { 0, -16 },
            Panel { depth = 21, clips = true, clipSize = { 440, 530 }, clipSoftness = { 40, 24 } },
            TextureWidget { width = 530, height = 530, depth = 3 },
        },
    },
    object "AllFashionTypeHandle" {
        tab "FashionEquipCell",
        win.group("Grid", listLeft + 95, 182) { Grid { limit = 3, cellWidth = 198, cellHeight = 56 } },
    },
    win.group("Behind", listLeft + listWidth / 2, listTop + listHeight / 2) {
        Widget { width = listWidth, height = listHeight, depth = 1, keepColliderFitted = true },
        DragScroll { view = ref "Scroll View" },
    },
    win.group("Scroll View", listLeft + listWidth / 2, listTop + listHeight / 2) {
        Panel { depth = 21, clips = true, clipSize = { listWidth, listHeight }, clipSoftness = { 0, 6 } },
        ScrollView {},
        look,
        object "Grid" {
            position = { 0, listHeight / 2 - step / 2 }, Grid { limit = 1, cellWidth = listWidth, cellHeight = step },
        },
    },
    button("lookup", listLeft, 632, 200, 64),
    ui.frame("save", win.place(listLeft + listWidth - 260, 630, 260, 68, {
        picture = "button3_gray", depth = 2, touch = true, ReadableLetters {},
        ui.text("Label", { text = "", size = 28, width = 236, height = 52, y = 1, depth = 3, maxLines = 1 }),
    })),
}

-- --- Giving things away ---

local cell = 88
local store = object "store-bg" {
    active = false,
    Panel { depth = 30 },
    win.cover(left - 8, 84, width + 16, 624),
    win.text("title", left + 16, 98, 340, 48, "", { size = 26, color = accent }),
    win.sign("ExitBtn", left + width - 70, 98, "close"),
    win.group("Behind", left + width / 2, 352) {
        Widget { width = width - 8, height = 384, depth = 2, keepColliderFitted = true },
        DragScroll { view = ref "Scroll View" },
    },
    win.group("Scroll View", left + width / 2, 352) {
        Panel { depth = 31, clips = true, clipSize = { width - 8, 384 }, clipSoftness = { 0, 6 } },
        ScrollView {},
        things.slot("ActionIcon", {
            active = false,
            ui.picture("selectImg", { picture = "check_mark", width = 36, x = 22, y = -22, depth = 9, color = ui.color.good, active = false }),
        }),
        object "Grid" { position = { -2 * cell, 192 - cell / 2 - 4 }, Grid { limit = 5, cellWidth = cell, cellHeight = cell } },
    },
    win.text("tipLabel", left + 16, 560, width - 32, 40, ""),
    button("HandleBtn", left + width - 245, 624, 229, 68, "gold", "label"),
}

return object "FashionPage" { main, list, store }
