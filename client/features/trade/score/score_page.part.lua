-- The points shop, which lies over the page for hunts. Goods have a list, and their kinds tabs above it. Its buttons
-- are grey, since code answers none of them yet.
local win = include "ui/windows.part"
local ui = win.ui
local things = include "ui/things.part"
local news = include "features/trade/treasure/news.part"
local soft, accent = ui.color.soft, ui.color.accent

-- Code puts the tabs 105 apart and 158 above their parent: this is how large one of its units is.
local unit = 1.6
local tabWidth = 105 * unit - 8
local tabs = win.group("left-scroll", 380 + tabWidth / 2 + 200 * unit, 120 + 158 * unit) {
    scale = unit,
    object "top-btn" {
        active = false, scale = 1 / unit,
        Sprite {
            atlas = ui.atlas, picture = "row", kind = "Sliced", width = tabWidth, height = 56, depth = 2,
            keepColliderFitted = true,
        },
        ui.frame("seleEff", { picture = "row_on", width = tabWidth, height = 56, depth = 3 }),
        ui.text("label", { text = "", size = 24, width = tabWidth - 12, height = 40, depth = 4, maxLines = 1 }),
        ui.picture("flag", {
            picture = "radio_mark", width = 30, x = tabWidth / 2 - 14, y = 18, depth = 5, color = "FF5A3C", active = false,
        }),
    },
}

local width, height = 700, 448
local rowHeight = 96
local function line(name, y, settings)
    settings.text, settings.x, settings.y, settings.align = "", 116 - width / 2, y, "Left"
    settings.width, settings.height, settings.depth, settings.maxLines = 400, 34, 9, 1
    return ui.text(name, settings)
end
local good = object "sellitem" {
    active = false,
    Widget { width = width, height = rowHeight, depth = 0, keepColliderFitted = true }, DragScroll {},
    ui.frame("kuang", { picture = "row", width = width, height = rowHeight, depth = 0 }),
    ui.frame("selectSprite", { picture = "row_on", width = width, height = rowHeight, depth = 1 }),
    things.slot("item", { x = 56 - width / 2 }),
    line("itemname", 18, { size = 24 }),
    line("tip", -18, { color = soft }),
    ui.button("buybtn", {
        x = width / 2 - 92, width = 160, depth = 4, enabled = false,
        ui.text("label", { text = "", size = 24, width = 144, height = 44, depth = 5, maxLines = 1 }),
    }),
}

-- Code hangs glitter on it, which is made for a wider place.
local small = 0.48
local title = object "title" {
    position = { 228 - 640, 360 - 120 }, scale = small,
    Label {
        text = "", fontSize = 26 / small, color = accent, width = 256 / small, height = 56 / small, depth = 6, maxLines = 1,
    },
}

return object "ScorePage" {
    active = false, Panel { depth = 20 },
    win.frame("Ground", -309, 80, 1898, 760, "plain", { color = ui.color.ground, depth = -6, touch = true }),
    title,
    object "Record" {
        win.frame("Back", 24, 164, 332, height, "panel", { depth = -1 }),
        win.text("Label", 44, 176, 292, 34, "", { size = 24, color = accent }),
        object "bar1" { win.text("Label", 44, 210, 292, 28, "", { size = 20, color = soft }) },
        object "bar2" { win.text("Label", 380, 628, 620, 68, "", { size = 20, align = "Right", color = soft }) },
        news(364, 346, 21),
    },
    object "bg" {
        win.sign("ExitBtn", 24, 92, "arrow_left"),
        object "JinbiCell" {
            win.frame("Back", 24, 628, 332, 68, "row"),
            win.text("Label", 44, 628, 180, 68, "", { color = soft }),
            win.text("countLab", 236, 628, 100, 68, "", { size = 26, align = "Right" }),
        },
        tabs,
        win.group("right-scroll", 380 + width / 2, 164 + height / 2) {
            Panel { depth = 21, clips = true, clipSize = { width, height }, clipSoftness = { 0, 4 } }, ScrollView {},
            good,
            object "Grid" {
                position = { 0, (height - rowHeight) / 2 }, Grid { limit = 1, cellWidth = width, cellHeight = rowHeight + 8 },
            },
        },
        object "bgTexture" {
            position = { 1176 - 640, 360 - 164 - height / 2 }, TextureWidget { width = 160, height = height, depth = 0 },
        },
        win.button("GetBtn", 1016, 628, 240, 68, "", { size = 28, enabled = false }),
    },
}
