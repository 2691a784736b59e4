-- The player's attributes, with what they mean and how far the world is; and the points that he can spend on them.
local win = include "ui/windows.part"
local ui = win.ui

local left, width = 790, 466
local soft, accent = ui.color.soft, ui.color.accent

local function button(name, x, y, width, height, label, look)
    return ui.button(name, win.place(x, y, width, height, {
        look = look,
        ui.text(label, {
            text = "", size = 24, width = width - 24, height = height - 8, y = 1, depth = 3, maxLines = 1,
            color = look == "gold" and ui.color.ink or nil,
        }),
    }))
end

-- --- Attributes ---

local function lines(name, y)
    return win.group(name, left + 110, y + 19) { Grid { limit = 2, cellWidth = 246, cellHeight = 38 } }
end

local attribute = object "item" {
    active = false,
    ui.text("Label", { text = "", size = 20, color = soft, x = -110, align = "Left", width = 166, height = 30 }),
    ui.text("value", { text = "", size = 20, x = 110, align = "Right", width = 118, height = 30 }),
}

-- With what it means below.
local meaning = object "item" {
    active = false,
    Widget { width = 424, height = 64, depth = 1 },
    ui.text("Label", { text = "", x = -212, y = 14, align = "Left", width = 220, height = 30 }),
    ui.text("value", { text = "", x = 212, y = 14, align = "Right", width = 200, height = 30, color = accent }),
    ui.text("dec", { text = "", size = 20, x = -212, y = -14, align = "Left", width = 424, height = 28, color = soft }),
}
local function part(name)
    return object(name) { ui.text("Label", { text = "", color = accent, align = "Left", width = 424, height = 44 }) }
end
local function meanings(name) return object(name) { Grid { limit = 1, cellWidth = 424, cellHeight = 72 } } end

local meaningsPanel = object "attrDecPanel" {
    active = false,
    Panel { depth = 20 },
    win.cover(left - 8, 84, width + 16, 620),
    win.text("Label", left + 16, 100, 300, 48, "", { size = 26, color = accent }),
    win.sign("close", left + width - 68, 98, "close"),
    meaning,
    win.group("Behind", left + width / 2, 425) {
        Widget { width = width - 16, height = 522, depth = 2, keepColliderFitted = true },
        DragScroll { view = ref "scroll" },
    },
    win.group("scroll", left + width / 2, 425) {
        Panel { depth = 21, clips = true, clipSize = { width - 16, 522 }, clipSoftness = { 0, 6 } },
        ScrollView {},
        object "content" {
            position = { -212, 261 },
            Table { columns = 1 },
            part "top", meanings "grid1", part "botton", meanings "grid2",
        },
    },
}

local worldPanel = object "shijiePanel" {
    active = false,
    Panel { depth = 20 },
    win.shade("Shade", -1),
    win.cover(left - 8, 200, width + 16, 356),
    win.text("Label", left + 16, 218, 300, 48, "", { size = 26, color = accent }),
    win.sign("close", left + width - 68, 214, "close"),
    win.text("Label1", left + 16, 280, width - 32, 78, "", { size = 20, color = soft, maxLines = 3 }),
    win.text("Label2", left + 16, 372, width - 32, 34, ""),
    win.text("Label3", left + 16, 410, width - 32, 34, ""),
    button("sure", left + width - 216, 468, 200, 68, "Label", "gold"),
}

-- --- Points ---

-- What a point brings: all of them, and those that aren't spent yet.
local function effect(i)
    return object("attr" .. i) {
        active = false,
        ui.text("Label", { text = "", size = 20, color = soft, x = -221, align = "Left", width = 92, height = 26 }),
        ui.text("value", { text = "", size = 20, x = -120, align = "Left", width = 80, height = 26 }),
        ui.text("add", { text = "", size = 20, color = ui.color.good, x = -34, align = "Left", width = 96, height = 26 }),
    }
end

local baseAttribute = object "item" {
    active = false,
    ui.frame("bg", { picture = "role_di1", width = width, height = 98, depth = 1 }),
    object "attr" {
        ui.text("Label", { text = "", x = -221, y = 28, align = "Left", width = 92, height = 30 }),
        ui.text("value", { text = "", x = -120, y = 28, align = "Left", width = 80, height = 30, color = accent }),
    },
    object "addattr" {
        position = { 0, -13 },
        Grid { limit = 1, cellHeight = 24, usesPivot = true }, effect(1), effect(2), effect(3),
    },
    ui.button("sub", { icon = "minus", width = 56, height = 56, x = 95 }),
    ui.text("count", { text = "", size = 24, x = 146, width = 44, height = 32 }),
    ui.button("add", { icon = "plus", width = 56, height = 56, x = 197 }),
}

return object "PropertyPage" {
    object "panel" { object "topToggle" { win.tab("attr", left, 229, true), win.tab("addattr", left + 237, 229, true) } },
    object "basicPanel" {
        win.text("fightValue", left, 154, width, 32, "", { size = 24, color = accent }),
        win.group("slider", left + width / 2, 222) {
            Sprite { atlas = ui.atlas, picture = "groove", kind = "Sliced", width = width, height = 14, depth = 2 },
            ProgressBar { filled = ref "Fill" },
            object "Fill" {
                position = { -width / 2, 0 },
                Sprite {
                    atlas = ui.atlas, picture = "fill", kind = "Sliced", width = width, height = 14, depth = 3,
                    pivot = { 0, 0.5 }, color = ui.color.good,
                },
            },
            win.text("Label", left, 186, 200, 28, "", { size = 20, color = soft }),
            win.pair("exp", left + width - 300, 186, 300, 28, "Right"),
        },
        win.section("top", left, 238, width), lines("Grid1", 276),
        win.section("botton", left, 398, width), lines("Grid2", 436),
        attribute,
        button("showDec", left, 636, 229, 60, "Label"), button("shijie", left + 237, 636, 229, 60, "Label"),
        meaningsPanel, worldPanel,
    },
    object "addattrPanel" {
        active = false,
        object "top" {
            win.text("Label", left, 156, 170, 56, "", { color = soft }),
            win.text("value", left + 170, 156, 110, 56, "", { size = 30, color = accent }),
            button("btn", left + width - 170, 156, 170, 56, "value"),
        },
        baseAttribute,
        win.group("grid", left + width / 2, 269) { Grid { limit = 1, cellWidth = width, cellHeight = 102 } },
        button("sure", left + width - 229, 630, 229, 66, "value", "gold"),
    },
}
