-- The slot of a thing that the player owns or is offered. `XActionIcon` fills it in, and finds its parts by their names.
-- Of the 80 × 80 pixels, the left corners tell whether it is better than what is worn and whether it is bound, the right
-- ones how far it is strengthened, and how many there are or which grade it has.
--
-- Cells of a list stand close together in one panel: what has the same depth in all of them is drawn together.
local ui = include "ui/parts.part"
local things = {}

local size = 80
local depth = { back = 2, ground = 3, icon = 4, frame = 5, cover = 6, mark = 7, text = 8 }
things.depth = depth

local function layer(name, picture, depth, active)
    return ui.frame(name, { picture = picture, width = size, depth = depth, active = active })
end

-- A mark in its own size, hidden until the widget shows it.
local function mark(name, picture, x, y, width, height)
    return ui.picture(name, {
        picture = picture, x = x, y = y, width = width, height = height, depth = depth.mark, active = false,
    })
end

-- A text that ends at `right`. Its object may stand at another place, where the widget puts it.
function things.number(name, fontSize, right, y, place, color)
    local width, height = 70, fontSize * 1.25
    place = place or { right, y }
    return ui.text(name, {
        text = "", size = fontSize, x = place[1], y = place[2], width = width, align = "Right", depth = depth.text,
        effect = "Outline", color = color, pivot = { 1 - (right - place[1]) / width, 0.5 + (place[2] - y) / height }, maxLines = 1,
    })
end

-- `touch = false` for what only shows something. Whatever follows in the settings is added.
function things.slot(name, settings)
    settings = settings or {}
    if settings.touch ~= false then settings[#settings + 1] = DragScroll {} end
    return object(name) {
        position = { settings.x or 0, settings.y or 0 }, scale = settings.scale, active = settings.active,
        Widget { width = size, height = size, depth = depth.back, keepColliderFitted = settings.touch ~= false },
        layer("GOODS", "slot", depth.back),
        layer("ItemBG", "QualityBack0", depth.ground, false),
        -- Icons are as large as a slot; here they leave room for its rim.
        object "imageSprite" {
            scale = 0.86, active = false,
            Sprite { width = size, height = size, depth = depth.icon },
        },
        layer("wupinkuang", "itembg_gray", depth.frame),
        mark("NotUseImg", "barred", -25, 24, 24),
        object "CDImg" {
            active = false,
            Sprite {
                atlas = ui.atlas, picture = "plain", width = size - 6, height = size - 6, color = "0C0708B4",
                depth = depth.cover, kind = "Filled", fillDirection = "Round", fillInverted = true,
            },
        },
        mark("signImg", "cpts", -25, 24, 28),
        mark("bindImg", "bound", -27, -28, 22, 20),
        mark("tyrant", "tyrant", 0, 29, 26, 22),
        mark("newItem", "radio_mark", 26, 26, 28),
        ui.frame("FullImg", {
            picture = "full-bg", width = size - 10, height = 24, y = -26, depth = depth.mark, active = false,
            ui.text("Label", { text = "", size = 18, width = size - 14, height = 22, depth = depth.text }),
        }),
        things.number("countLab", 20, 35, -27),
        things.number("strongLab", 18, 35, 28, { 25, 32 }),
        unpack(settings),
    }
end

-- The box from which a slot of the settings takes its thing. It stands beside the slot, hidden. `width`, `x`, `y`.
function things.chooser(name, settings)
    local width = settings.width or 520
    local left = 12 - width / 2
    return object(name) {
        active = false, position = { settings.x or 0, settings.y or 0 },
        Panel { depth = 30 }, ChooseItemUI {},
        ui.frame("Back", { picture = "tooltip", width = width + 16, height = 348, y = -10, depth = 0, touch = true }),
        object "close-btn" {
            position = { width / 2 - 32, 132 }, Widget { width = 64, height = 56, depth = 3, keepColliderFitted = true },
            ui.picture("Icon", { picture = "close", width = 30, color = ui.color.text, depth = 3 }),
        },
        -- Code puts the rows 78 apart; half of the fourth one is seen.
        object "scroll" {
            Panel { depth = 31, clips = true, clipSize = { width - 16, 272 }, clipCenter = { 0, -26 } }, ScrollView {},
        },
        object "item" {
            active = false,
            ui.frame("Row", { picture = "row", width = width - 24, height = 72, depth = 1 }),
            Widget { width = width - 24, height = 72, depth = 1, keepColliderFitted = true }, DragScroll {},
            object "ItemCell" {
                position = { left + 40, 0 },
                ui.frame("Back", { picture = "slot", width = 64, depth = 2 }),
                object "imageSprite" { scale = 0.7, Sprite { width = size, height = size, depth = 3 } },
            },
            ui.text("name", { text = "", x = left + 84, y = 16, align = "Left", width = width - 112, height = 30, depth = 3 }),
            ui.text("desc", {
                text = "", size = 20, x = left + 84, y = -16, align = "Left", width = width - 112, height = 28, depth = 3,
                color = ui.color.soft,
            }),
        },
    }
end

-- A goal with what it brings, as `XRowAwardItem` fills it in; 800 wide, 112 high. "What" is for the script.
function things.goal(name, settings)
    local function text(name, x, y, width, size, color)
        return ui.text(name, { text = "", x = x, y = y, width = width, height = 28, align = "Left", size = size, color = color })
    end
    return object(name) {
        position = { settings.x or 0, settings.y or 0 }, active = settings.active, XRowAwardItem {},
        ui.frame("Back", { picture = "row", width = 800, height = 112, depth = 1 }),
        text("RewardDesc", -384, 36, 220, 22, ui.color.text),
        ui.text("What", { text = "", x = -384, width = 220, height = 46, align = "Left", size = 20, spacing = { 0, 2 }, color = ui.color.soft }),
        text("myCount", -384, -37, 220, 20, ui.color.accent),
        text("LeftCount", 100, 0, 96, 20, ui.color.soft),
        object "itemGrid" { position = { -116, 0 }, Grid { cellWidth = 84 } },
        object "BtnExcute" {
            position = { 296, 0 }, Widget { width = 176, height = 60, depth = 2, keepColliderFitted = true },
            ReadableLetters { ground = ref "Img" },
            ui.frame("Img", { picture = "green-btn-1", width = 176, height = 60, depth = 2 }),
            ui.text("name", { text = "", size = 24, width = 156, height = 40, depth = 3 }),
        },
        ui.picture("hasFinsh_Btn", { picture = "check_mark", width = 48, x = 296, color = ui.color.good, active = false }),
        unpack(settings),
    }
end

return things
