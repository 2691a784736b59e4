-- The treasure hunt. Its first page has the prizes, news and hunts; storehouse and finds lie over it.
local win = include "ui/windows.part"
local ui = win.ui
local things = include "ui/things.part"
local news = include "features/trade/treasure/news.part"

local function dot(name, x, y)
    return ui.picture(name, {
        picture = "radio_mark", width = 32, x = x, y = y, depth = 7, color = "FF5A3C", active = false,
    })
end

-- What he has of something: its name at the left, written by code, and how many.
local function amount(name, caption, y)
    return object(name) {
        win.text(caption, 44, y, 150, 32, "", { color = ui.color.soft }),
        win.text("countLab", 196, y, 140, 32, "", { align = "Right" }),
    }
end

-- Of a hunt, above its button.
local function price(x)
    return ui.picture("sprite", { picture = "masonry_icon", width = 32, x = x, y = 52, depth = 3 }),
        ui.text("Label2", { text = "", x = x + 20, y = 52, width = 70, height = 32, align = "Left", depth = 3 })
end

-- Pages that cover the first one; code finds their parts by the names.
local function cover(parts)
    table.insert(parts, 1, Panel { depth = 20 })
    return parts
end

local gem, count = price(-60)
local gems, countOfMany = price(-34)

return object "TreasureUI" {
    ui.panel "windows",
    object "RootWin" {
        win.ground(),
        object "TreasurePage" {
            win.frame("NewsBack", 24, 92, 332, 410, "panel", { depth = -1 }),
            object "lefttitle" {
                win.text("topContent1", 44, 104, 292, 34, "", { size = 24, color = ui.color.accent }),
                win.text("topContent2", 44, 138, 292, 28, "", { size = 20, color = ui.color.soft }),
            },
            news(272, 290, 10),
            amount("YuanbaoCell", "coinname", 516),
            amount("JinbiCell", "itemname", 550),
            amount("ItemCell", "Label", 584),
            win.button("chargeButton", 24, 636, 332, 60, ""),

            win.picture("Light", 498, 25, 640, "light", { color = "FFB34748", depth = -3 }),
            object "bar" {
                win.text("Label", 380, 92, 876, 40, "", { size = 26, align = "Center", color = ui.color.accent }),
            },
            win.group("title", 818, 112) {},
            -- Code lays the prizes out around this point.
            win.group("ItemRoot", 660, 342) { things.slot("item", { active = false }) },
            win.text("Freetime", 768, 554, 484, 32, "", { size = 20, color = ui.color.soft, align = "Right" }),

            win.button("treasurebag-btn", 380, 628, 186, 68, "", { dot("tips", 84, 28) }),
            win.button("scoreexchange-btn", 574, 628, 186, 68, "", { dot("tips", 84, 28) }),
            win.button("hunt-btn-2", 768, 628, 240, 68, "", { gems, countOfMany }),
            win.button("hunt-btn-1", 1016, 628, 240, 68, "", {
                look = "gold", size = 28, gem, count, dot("IconTip", 110, 28),
            }),
            object "Key" {
                object "Map" {
                    position = { 1168 - 640, 360 - 608 },
                    Sprite { atlas = "uiatlas/uiatlas_1101", picture = "item_10084", width = 34, height = 34, depth = 3 },
                },
                win.text("Label", 1186, 592, 70, 32, "", { size = 20, color = ui.color.soft }),
            },
        },
        include "features/trade/score/score_page.part",
        object "StoreHousePage"(cover {
            active = false,
            win.frame("Ground", -309, 80, 1898, 760, "plain", { color = ui.color.ground, depth = -6, touch = true }),
            win.sign("ExitBtn", 24, 92, "arrow_left"),
            win.text("pageTitle", 100, 92, 400, 56, "", { size = 26, color = ui.color.accent }),
            object "bgTexture" {
                position = { 108 - 640, 360 - 399 }, TextureWidget { width = 168, height = 470, depth = 0 },
            },
            win.group("Content", 736, 399) {
                object "Behind" {
                    Widget { width = 1040, height = 470, depth = 1, keepColliderFitted = true },
                    DragScroll { view = ref "Scroll View" },
                },
                object "Scroll View" {
                    Panel { depth = 21, clips = true, clipSize = { 1040, 470 }, clipSoftness = { 0, 4 } },
                    ScrollView {},
                    things.slot("ItemPrefab", { active = false }),
                    object "Grid" { position = { -475, 194 }, Grid { limit = 11, cellWidth = 95, cellHeight = 90 } },
                },
            },
            win.text("Empty", 420, 92, 830, 56, "", {
                size = 20, align = "Right", color = ui.color.soft, active = false,
            }),
            win.button("SortOutBtn", 808, 648, 200, 60, ""),
            win.gold("GetOutBtn", 1016, 644, 240, ""),
        }),
        -- Code counts places on this page from a point of its own.
        win.group("TreasureShowPage", 715, 572)(cover {
            active = false,
            win.frame("Ground", -309, 80, 1898, 760, "plain", { color = ui.color.ground, depth = -6, touch = true }),
            object "bg" {
                object "Texture" {
                    position = { -75, 112 }, TextureWidget { width = 1898, height = 760, depth = -5 },
                },
                win.picture("Light", 340, -100, 600, "light", { color = "FFB34770", depth = -4 }),
                object "Texture1" {
                    position = { -75, 372 }, TextureWidget { width = 320, height = 230, depth = -3 },
                },
            },
            -- Of a single find, which code shows large, the name stands below.
            things.slot("item", {
                active = false,
                ScaleTween { enabled = false, from = { 0, 0, 0 }, to = { 1, 1, 1 }, duration = 0.25 },
                object "Shine" {
                    ui.picture("Rays", {
                        picture = "rays", width = 210, depth = 0, color = "FFD98A",
                        RotationTween { from = { 0, 0, 0 }, to = { 0, 0, 360 }, duration = 24, style = "Loop" },
                    }),
                    ui.picture("Light", { picture = "light", width = 190, depth = 1, color = "FFCF73C0" }),
                },
                ui.text("Name", { text = "", size = 13, y = -54, width = 240, height = 18, effect = "Outline", depth = 9, active = false }),
            }),
            object "ItemContainer" {},
            win.group("EffectPoint", 640, 370) {},
            win.text("hint", 340, 560, 600, 40, "", { align = "Center", color = ui.color.soft }),
            object "KeyCell" {
                win.text("itemname", 24, 664, 160, 32, "", { color = ui.color.soft }),
                win.text("countLab", 184, 664, 80, 32, ""),
            },
            object "YuanbaoCell" {
                win.picture("Icon", 24, 624, 32, "masonry_icon"), win.text("countLab", 62, 624, 200, 32, ""),
            },
            win.button("confirm-btn", 808, 632, 200, 60, ""),
            ui.button("hunt-btn", win.place(1016, 628, 240, 68, {
                look = "gold",
                -- Code moves the words and the coin; their pivots keep the words in the middle, above the price.
                ui.text("Label", {
                    text = "", size = 24, color = ui.color.ink, x = -36.5, y = 9, width = 220, height = 36, depth = 3,
                    pivot = { 0.5 - 36.5 / 220, 0.36 }, maxLines = 1,
                }),
                ui.picture("Sprite", { picture = "masonry_icon", width = 26, x = -60, depth = 3, pivot = { 0.5, 1 } }),
                ui.text("costLab", {
                    text = "", size = 20, color = ui.color.ink, x = -42, y = -13, width = 150, height = 28, align = "Left",
                    depth = 3,
                }),
            })),
        }),
        object "Tips" {
            active = false, Panel { depth = 60 },
            win.card("Card", 262, 84, 620, 190, "tooltip"),
            win.text("Label", 286, 100, 572, 158, "", { maxLines = 6 }),
        },
    },
}
