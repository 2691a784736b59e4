-- The player and his things: pages in a column, what he wears, and room for the page itself at the right.
local win = include "ui/windows.part"
local ui = win.ui
local things = include "ui/things.part"

local page = win.page_button(52)

-- What is worn in a place; the light tells weapons from the rest.
local function cell(name, x, y, settings)
    settings.position = { x + 40 - 640, 360 - y - 40 }
    settings[#settings + 1] = object "cellBg" {
        active = false,
        ui.picture("Light", { picture = "light", width = 132, color = "FFB34738", depth = 1 }),
    }
    settings[#settings + 1] = things.slot "ActionIcon"
    return object(name)(settings)
end

-- He is drawn into a square picture that shows five units of height, with his feet a quarter above its lower edge. Code
-- puts the mirrored picture 136 above "RoleModel", or as the game's parameters 103 to 105 say for each class.
local feet, picture, mirrored = 590, 770, 136
local middle, room = 489, 558
local origin = feet + mirrored + picture / 4

-- What a finger on the button tells: how much the worn gear has of something, and what that brings.
local function bonus(name, x, tipX)
    local width = 330
    return object(name) {
        win.button("Btn", x, 630, 174, 64, "", { size = 22, active = false }),
        win.group("Tip", tipX, 176) {
            active = false,
            object "Back" {
                position = { width / 2, 0 },
                Sprite {
                    atlas = ui.atlas, picture = "tooltip", kind = "Sliced", width = width + 56, height = 400, depth = 20,
                    pivot = { 0.5, 1 }, topEdge = { target = ref "Title", share = 1, offset = 26 },
                    bottomEdge = { target = ref "Content", offset = -10 },
                },
            },
            ui.text("Title", { text = "", size = 24, width = width, align = "Left", pivot = { 0, 1 }, depth = 22 }),
            ui.text("Content", {
                text = "", size = 20, width = width, align = "Left", pivot = { 0, 1 }, depth = 22, y = -42,
            }),
        },
    }
end

-- Pictures of ranks and titles are those over heads.
local function sign(name, x, y, width, height)
    local sprite = win.place(x, y, width, height, { atlas = "uiatlas/uiatlas_61900", picture = "", depth = 6 })
    local place = { sprite.x, sprite.y }
    sprite.x, sprite.y = nil, nil
    return object(name) { active = false, position = place, Sprite(sprite) }
end

return object "RolePropUI" {
    ui.panel "windows",
    object "RootWin" {
        win.ground(),
        object "scrollbg" {
            object "left-scroll" {
                page,
                win.group("grid", 108, 124) { Grid { limit = 1, cellWidth = 168, cellHeight = 72 } },
            },
        },
        win.group("RoleModelPanel", middle, 400) {
            Widget { width = 380, height = 480, depth = 0, keepColliderFitted = true },
            win.picture("Light", 229, 120, 520, "light", { color = "FFB34740", depth = -5 }),
            object "Sprite" {
                position = { 0, 400 - feet },
                TextureWidget { width = 340, height = 85, depth = -4 },
            },
            win.group("RoleModel", middle, origin) {
                -- Wings fade out before they reach the pages. What he raises passes behind his name, up to the title.
                object "Figure" {
                    position = { 0, mirrored + picture / 2 },
                    Panel { depth = 1, clips = true, clipSize = { room, picture - 70 }, clipCenter = { 0, -35 }, clipSoftness = { 60, 8 } },
                    TextureWidget { width = picture, height = picture },
                },
                -- Upside down, and gone a little below his feet.
                object "RoleModelFollow" {
                    position = { 0, mirrored }, scale = { 1, -1, 1 },
                    Panel {
                        depth = 1, clips = true, clipSize = { room, 200 }, clipCenter = { 0, 20 - picture / 4 },
                        clipSoftness = { 60, 80 },
                    },
                    TextureWidget { width = picture, height = picture, color = "FFFFFF50" },
                },
            },
        },
        object "EquipPanel" {
            Panel { depth = 2 }, -- before the floor
            object "attr" {
                win.text("name", 216, 88, 260, 40, "", { size = 26, effect = "Outline", markup = false }),
                win.text("lv", 216, 124, 84, 32, "", { color = ui.color.soft, effect = "Outline" }),
                sign("touxian", 292, 126, 48, 28),
                win.picture("icon", 348, 126, 28, "crown", { active = false }),
                win.picture("Power", 614, 98, 36, "sword"),
                object "fight" {
                    win.text("label", 652, 92, 110, 48, "", {
                        align = "Right", size = 30, color = ui.color.accent, effect = "Outline",
                    }),
                },
            },
            object "title" { active = false, sign("titleicon", middle - 74, 86, 149, 36) },
            object "EquipPanel" {
                cell("EquipCell", 0, 0, { active = false }),
                win.group("equipnode", 256, 204) {
                    Grid { direction = "Vertical", limit = 5, cellWidth = 466, cellHeight = 90 },
                },
                cell("EquipCell10", 216, 614, {}),
                cell("EquipCell11", 682, 614, {}),
            },
            bonus("strengthen", 312, 324), bonus("Star", 492, 324),
        },
    },
}
