-- The player's titles with what they add, or all titles of the game; and before both what there is to know of one.
local win = include "ui/windows.part"
local ui = win.ui
local soft, accent = ui.color.soft, ui.color.accent
local titles = "uiatlas/uiatlas_61900" -- where their pictures lie

local left, width = 790, 466
local rowWidth, rowHeight = width - 18, 76

-- Its object is the title's picture, and takes taps on the whole row. `others()` makes what else stands there.
local function title(others)
    return win.group("TitleItem", 74, 24) {
        active = false,
        Sprite { atlas = titles, width = 124, height = 30, depth = 3 },
        BoxCollider {
            center = { rowWidth / 2 - 74, 24 - rowHeight / 2, 0 }, size = { rowWidth, rowHeight, 0 },
        },
        DragScroll {},
        win.frame("bg", 0, 0, rowWidth, rowHeight, "row", { depth = 1 }),
        win.text("name", 14, 42, 236, 28, "", { size = 20 }),
        win.picture("time", 144, 10, 28, "clock", { color = soft }),
        others(),
    }
end

local function dot(x, y)
    return win.picture("icontip", x, y, 30, "radio_mark", { color = "FF5A3C", depth = 7, active = false })
end

-- What scrolls; `contents()` makes it.
local function list(name, y, height, contents)
    return win.group(name, left + rowWidth / 2, y + height / 2) {
        Panel { depth = 8, clips = true, clipSize = { rowWidth, height }, clipSoftness = { 0, 4 } },
        ScrollView { verticalBar = ref "Bar" },
        contents(),
    }
end

local function bar(y, height)
    return object "Bar" {
        position = { left + width - 4 - 640, 360 - y - height / 2 },
        Sprite {
            atlas = ui.atlas, picture = "scroll_groove", kind = "Sliced", width = 8, height = height, depth = 2,
        },
        ScrollBar { thumb = ref "Thumb", direction = "TopToBottom" },
        ui.frame("Thumb", { picture = "scroll_thumb", width = 8, height = height, depth = 3 }),
    }
end

return object "Title" {
    object "panel" {
        object "topToggle" { win.tab("getTitle", left, 229), win.tab("AllTitle", left + 237, 229) },
        object "None" {
            win.text("Label1", left + 20, 290, width - 40, 40, "", { align = "Center", size = 24 }),
            win.text("Label2", left + 40, 336, width - 80, 90, "", { align = "Center", color = soft }),
        },
    },
    object "GainTitlePanel" {
        title(function()
            return win.picture("Icon", 262, 20, 36, "activate"), dot(416, 2),
                ui.button("Tick", win.place(310, 10, 130, 56, {
                    depth = 4, -- before the row, which takes taps, too
                    ui.picture("Box", { picture = "check_box", width = 30, x = -40, depth = 5 }),
                    ui.picture("tick", { picture = "check_mark", width = 30, x = -40, depth = 6 }),
                    ui.text("Label", { text = "", x = -16, align = "Left", width = 76, height = 48, depth = 5 }),
                }))
        end),
        list("scrollview", 164, 380, function()
            return win.group("grid", left + 74, 164 + 24) {
                Grid { limit = 1, cellWidth = rowWidth, cellHeight = 80 },
            }
        end),
        bar(164, 380),
        object "TitleLabel" {
            win.text("TitleProperty", left, 554, width, 30, "", { size = 24, color = accent }),
            win.frame("Line", left, 590, width, 2, "plain", { color = ui.color.line }),
        },
        object "TitleAtt" {
            active = false,
            ui.text("Property", { text = "", size = 20, color = soft, align = "Left", x = -110, width = 150, height = 30 }),
            ui.text("Value", { text = "", align = "Right", x = 110, width = 70, height = 30 }),
        },
        object "Property" {
            win.group("grid", left + 110, 607) { Grid { limit = 2, cellWidth = 246, cellHeight = 29 } },
        },
    },
    object "AllTitlePanel" {
        active = false,
        title(function() return win.picture("Icon", 390, 20, 36, "activate"), dot(416, 2) end),
        object "TitlePanel" {
            active = false,
            Table { columns = 1, order = "ByName", padding = { 0, 2 } },
            object "0" {
                Widget { width = rowWidth, height = 44 },
                BoxCollider { size = { rowWidth, 44, 0 } },
                DragScroll {},
                ui.text("Title", {
                    text = "", size = 24, color = accent, align = "Left", x = 4 - rowWidth / 2, width = rowWidth - 8, height = 34,
                }),
            },
        },
        list("TltleList", 164, 532, function()
            return win.group("Table", left, 164) { Table { columns = 1 } }
        end),
        bar(164, 532),
    },
    object "TitleTipsPanel" {
        active = false,
        Panel { depth = 30 },
        win.shade("blacklayer", 0),
        win.frame("Back", 412, 128, 456, 464, "tooltip", { depth = 1, touch = true }),
        object "Icon" { position = { 0, 178 }, scale = 2, Sprite { atlas = titles, width = 124, height = 30, depth = 3 } },
        win.text("Name", 440, 222, 400, 40, "", { align = "Center", size = 28, color = accent }),
        win.text("Time", 440, 262, 400, 32, "", { align = "Center" }),
        object "Content" {
            object "Title" { win.text("Label", 448, 306, 384, 30, "", { size = 24, color = accent }) },
            win.frame("Line", 448, 342, 384, 2, "plain", { color = ui.color.line, depth = 3 }),
            win.group("ScrollView", 640, 412) {
                Panel { depth = 31, clips = true, clipSize = { 384, 124 } },
                ScrollView {},
                win.group("Grid", 640, 365) { Grid { limit = 1, cellHeight = 31 } },
            },
            object "prop" {
                active = false,
                ui.text("Label", { text = "", color = soft, align = "Left", x = -192, width = 280, height = 30 }),
                ui.text("value", { text = "", color = ui.color.good, align = "Right", x = 192, width = 90, height = 30 }),
            },
        },
        win.text("content", 448, 484, 384, 84, "", { size = 20, maxLines = 3 }),
        win.gold("sure", 508, 492, 264, ""),
    },
}
