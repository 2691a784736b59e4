-- Gifts for the player's level: a way up the hill, and beside it a row for each gift. The class makes as many copies of
-- the row as there are gifts, and cuts the list off at 650 × 470, which end 20 above the object of its panel.
local win = include "ui/windows.part"
local things = include "ui/things.part"
local ui = win.ui

local atlas = "uiatlas/uiatlas_1815"

local function word(name, x, y, width, size, color)
    return ui.text(name, {
        text = "", x = x, y = y, align = "Left", width = width, height = size + 8, size = size, color = color, maxLines = 1,
    })
end

return object "LevelUpPageUI" {
    ui.panel "windows",
    win.shade("Ground", -6),
    win.frame("Frame", 186, 46, 908, 628, "window", { depth = -5 }),
    object "Background" {
        win.frame("Field", 230, 145, 172, 474, "field", { depth = -2 }),
        object "Texture" {
            position = { -324, -22 }, TextureWidget { width = 168, height = 470, depth = -1 },
        },
        win.text("Label", 224, 76, 600, 48, "", { size = 32, color = ui.color.accent }),
    },
    win.sign("CloseBtn", 996, 72, "close"),
    object "Scroll" {
        position = { 92, 192 },
        ui.frame("Back", {
            picture = "field", width = 654, height = 474, y = -214, depth = 1, touch = true,
            DragScroll { view = ref "Scroll/ScrollList" },
        }),
        object "ScrollList" {
            Panel { depth = 10, clips = true, clipSoftness = { 0, 6 } },
            ScrollView {},
            object "Grid" { position = { 0, -38 }, Grid { limit = 1, cellWidth = 638, cellHeight = 112 } },
        },
    },

    ui.frame("LevelUptem", {
        active = false, picture = "row", width = 638, height = 104, touch = true, DragScroll {},
        word("LevelLabel", -302, 24, 150, 24, ui.color.accent),
        word("LevelLabel1", -302, -8, 150, 20, ui.color.soft),
        word("CountLabel", -302, -36, 150, 20),
        object "ScrollView" { position = { -92, 0 }, object "Grid" { Grid { cellWidth = 88 } } },
        object "GetBtn" {
            position = { 228, 0 },
            Sprite {
                atlas = atlas, picture = "yellow_btn_1", kind = "Sliced", width = 156, height = 60, depth = 2,
                keepColliderFitted = true,
            },
            Button { pressedScale = 0.97 }, DragScroll {},
            ui.text("Label", { text = "", size = 24, width = 136, height = 48, y = 1, color = ui.color.ink, maxLines = 1 }),
        },
        ui.text("Tip", {
            text = "", x = 228, width = 140, height = 40, depth = 4, maxLines = 1,
            object "Sprite" {
                Sprite { atlas = atlas, picture = "BG_yzhong", kind = "Sliced", width = 156, height = 44, depth = 2 },
            },
        }),
    }),
    things.slot("GoodItem", { active = false }),
}
