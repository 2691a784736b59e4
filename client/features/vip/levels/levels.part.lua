-- The VIP page: a list of levels, how far the player is, and what the chosen level brings. It shares its place with the
-- cards that make one a VIP.
local win = include "ui/windows.part"
local ui = win.ui
local things = include "ui/things.part"
local soft, accent = ui.color.soft, ui.color.accent
local room = { 1898, 960 } -- more than any screen

-- Code puts buttons 58 apart, the first one 11 above the list's point, and sets their letters to 42.
local unit, width, height = 1.2, 140, 54
local listTop, listHeight = 164, 532 -- below the tab
local levels = {
    object "vipbtnitem" {
        active = false,
        ui.frame("vipFlag", { picture = "row_on", width = width, height = height, depth = 2 }),
        Sprite {
            atlas = ui.atlas, picture = "Bt_vipanniu_normal", kind = "Sliced", width = width, height = height, depth = 1,
            keepColliderFitted = true,
        },
        DragScroll {},
        object "label" {
            position = { 12, 0 }, scale = 24 / 42 / unit,
            Label { fontSize = 42, color = ui.color.text, width = 180, height = 60, depth = 4, maxLines = 1 },
        },
        ui.picture("seleEff", { picture = "title_vip", width = 24, x = 20 - width / 2, depth = 4 }),
        ui.picture("flag", { picture = "radio_mark", width = 26, x = width / 2 - 13, y = 13, depth = 5, color = "FF5A3C" }),
    },
    object "vip-scroll" {
        position = { 108 - 640, 360 - listTop - unit * (11 + height / 2 + 2) }, scale = unit,
        Panel {
            depth = 10, clips = true, clipSize = { width, listHeight / unit }, clipSoftness = { 0, 4 },
            clipCenter = { 0, 11 + height / 2 + 2 - listHeight / 2 / unit },
        },
        ScrollView {},
    },
}

-- --- How far he is ---

local barX, barY = 615, 112
local function beside(x, y, settings)
    settings.x, settings.y = x - barX, barY - y
    return settings
end

local points = ui.bar("vipprogress", win.place(barX - 195, barY - 9, 390, 18, {
    ui.pair("Label", beside(824, barY, { width = 180, align = "Left" })),
    ui.text("desc", beside(420, 139, { text = "", size = 20, width = 570, height = 26, align = "Left", maxLines = 1, color = soft })),
    ui.text("lefttime", beside(420, 163, { text = "", size = 20, width = 570, height = 26, align = "Left", maxLines = 1, color = soft })),
    ui.button("add-btn", beside(1216, 136, {
        width = 56, height = 56,
        ui.text("Sign", { text = "?", size = 28, width = 40, height = 40, y = 1 }),
        object "bufftip" {
            active = false, Panel { depth = 40 },
            object "NullSprite" { Widget { width = 2 * room[1], height = 2 * room[2], depth = 0, keepColliderFitted = true } },
            ui.frame("Back", { picture = "tooltip", width = 436, height = 116, x = -172, y = -88, depth = 1 }),
            object "buffdesc" {
                ui.text("Content", { text = "", size = 20, x = -172, y = -88, width = 388, height = 76, depth = 2, maxLines = 3 }),
            },
        },
    })),
}))

-- --- The chosen level ---

-- Code puts lines 40 apart, from a point 112 to the left of the list's and 46 above it.
local linesX, linesWidth = 564, 692
local lines = include "features/vip/levels/lines.part" (linesX, 240, linesWidth, 204, 112, 46)

local middle = 378 -- of the part with the level's picture

return object "vip-bg" {
    object "vipItemList" {
        win.frame("Ladder", 20, listTop - 4, 180, listHeight + 8, "field", { depth = -1 }),
        levels[1], levels[2],

        win.plate("Strip", 208, 92, 1048, 88),
        win.picture("Crown", 224, 110, 48, "title_vip"),
        win.text("word", 284, 110, 64, 48, "VIP", { size = 30, color = accent }),
        win.text("vipLabel", 350, 110, 56, 48, "", { size = 30, color = accent }),
        win.text("begin", 420, 110, 640, 48, "", { color = soft, active = false }),
        points,

        object "bg1" { position = { middle - 640, 360 - 404 }, TextureWidget { width = 340, height = 416, depth = -2 } },
        object "Texture1" { position = { middle - 640, 360 - 410 }, TextureWidget { width = 300, height = 300, depth = -1 } },
        object "viptitle" {
            position = { middle - 640, 360 - 228 }, Sprite { atlas = "uiatlas/uiatlas_62900", picture = "vip_1", depth = 6 },
        },
        win.text("viptip", linesX, 196, linesWidth, 36, "", { color = soft }),
        lines,
        win.text("gifts", linesX, 462, 400, 32, "", { color = accent }),
        things.slot("item", { active = false, scale = 0.9 }),
        ui.picture("hasGet-btn", {
            picture = "check_mark", width = 56, x = 1214 - 640, y = 360 - 546, depth = 4, color = ui.color.good, active = false,
        }),

        win.button("btn-bg", 208, 632, 190, 60, ""),
        win.button("welfare-bg", 406, 632, 190, 60, ""),
        win.gold("get-btn", 1016, 628, 240, ""),
        object "ConmonContent" {
            win.text("WarnLabel", 660, 628, 290, 68, "", { size = 20, color = ui.color.faint, align = "Center", maxLines = 2 }),
        },
        include "features/vip/cards/card_panel.part",
        unpack(include "features/vip/showcase/showcase.part"),
    },
    include "features/vip/cards/cards_page.part",
}
