-- Whom the player fights: a boss, somebody else, or a player with what can be done about him.
local win = include "ui/windows.part"
local ui = win.ui
win.hang "Top"

local red = "E2574A"

local function number(name, x, y, width, height, settings)
    settings = settings or {}
    settings.align, settings.size, settings.effect = settings.align or "Center", settings.size or 20, "Outline"
    return win.text(name, x, y, width, height, "", settings)
end

-- A bar of several layers. Code gives the front one and the one behind their pictures.
local function layers(name, x, y, width, height)
    local function layer(id, depth, settings)
        return object(id) {
            position = { -width / 2, 0 },
            Sprite {
                atlas = ui.atlas, picture = settings.picture or "", kind = "Sliced", width = width, height = height,
                depth = depth, pivot = { 0, 0.5 }, color = settings.color or "FFFFFF",
            },
        }
    end
    local place = win.place(x, y, width, height)
    return object(name) {
        position = { place.x, place.y },
        Sprite { atlas = ui.atlas, picture = "groove", kind = "Sliced", width = width, height = height, depth = 2 },
        ProgressBar { filled = ref "Foreground" },
        layer("nextbloodcolor", 3, {}),
        object "virtual" {
            ProgressBar { filled = ref "Taken" },
            layer("Taken", 4, { picture = "fill", color = "FFE9C8" }),
        },
        layer("Foreground", 5, {}),
    }
end

local underBar = win.place(510, 57, 0, 26)

return object "CreatureUI" {
    ui.panel "main",
    object "boss" {
        active = false,
        -- So low that he himself can be seen below it.
        win.plate("Back", 466, 6, 374, 50),
        win.head("bossheadmap", 440, 4, 54, "crown"),
        win.text("bossname", 502, 7, 250, 26, ""),
        win.level("bosslevel", 758, 7, 74, 26, { align = "Right", size = 20, color = ui.color.soft }),
        layers("bosshp_slider", 500, 33, 284, 20),
        number("bosshplabel", 500, 33, 284, 20, { size = 18 }),
        number("bloodcount", 786, 31, 46, 24, { align = "Right", color = ui.color.accent }),
        ui.text("vestname", {
            text = "", size = 20, x = underBar.x, y = underBar.y, align = "Left", depth = 3,
            object "Back" {
                Sprite {
                    atlas = ui.atlas, picture = "field", kind = "Sliced", height = 26, color = ui.color.plate, depth = 0,
                    leftEdge = { target = ref "vestname", offset = -8 },
                    rightEdge = { target = ref "vestname", share = 1, offset = 8 },
                },
            },
        }),
    },
    object "enemy" {
        active = false,
        win.plate("Back", 484, 20, 356, 40),
        win.picture("Rim", 440, 10, 88, "button_round", { depth = 2 }),
        win.picture("head", 456, 26, 56, "sword"),
        win.text("enemyname", 534, 24, 240, 32, "", { markup = false }),
        win.level("enemylevel", 774, 24, 58, 32, { align = "Right", size = 20, color = ui.color.soft }),
        win.bar("enemyhp_slider", 532, 64, 300, 24, 1, red),
        number("enemyhplabel", 532, 64, 300, 24),
    },
    object "actor" {
        active = false,
        win.plate("Back", 484, 20, 356, 68),
        win.round("name_bg", 440, 10, 88, "person"),
        win.bar("hp_slider", 532, 28, 300, 24, 1, red),
        number("hp", 532, 28, 300, 24),
        win.bar("mp_slider", 532, 56, 300, 24, 1, "5B9BE8"),
        number("mp", 532, 56, 300, 24),
    },
    object "info" {
        active = false,
        object "box" { Widget { width = 3796, height = 1920, depth = 8, keepColliderFitted = true } },
        win.card("Back", 440, 106, 200, 268),
        win.group("grid", 540, 144) { Grid { limit = 1, cellWidth = 176, cellHeight = 64 } },
        object "item" {
            Sprite {
                atlas = ui.atlas, picture = "row", kind = "Sliced", width = 176, height = 56, depth = 9,
                keepColliderFitted = true,
            },
            ui.text("label", { text = "", width = 160, height = 48, depth = 10 }),
        },
    },
}
