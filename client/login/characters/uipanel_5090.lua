-- Choosing and creating characters. The figure stands in the village, to the right of the middle, and turns under the
-- finger.
local ui = include "ui/parts.part"
local atlas = "uiatlas/uiatlas_61400"

-- What keeps its place at the upper or lower edge of every screen, counted on one of 1280 × 720.
local function hung(side, x, y)
    return ScreenAnchor { side = side, pixelOffset = { x - 640, side == "Bottom" and 720 - y or -y } }
end

local function picture(name, x, y, width, file, settings)
    settings = settings or {}
    return object(name) {
        active = settings.active, position = { x, y },
        Sprite {
            atlas = atlas, picture = file, width = width, height = settings.height or width, depth = settings.depth or 4,
        },
    }
end

local function caption(width, size, color)
    return ui.text("Label", { text = "", size = size, color = color, y = 1, width = width - 20, height = 46, depth = 5, maxLines = 1 })
end

local function gold(name)
    return ui.button(name, {
        width = 260, height = 68, look = "gold", depth = 3, caption(260, 28, ui.color.ink), hung("Bottom", 1126, 662),
    })
end

local function title()
    return object "title" {
        hung("Top", 32, 40),
        ui.text("Label", { text = "", size = 32, color = ui.color.accent, effect = "Outline", align = "Left", width = 640, height = 48 }),
    }
end

-- --- Choosing ---

-- Name and level in the look of the chosen one, or in that of the others.
local function facts(name, nameLabel, levelLabel, color)
    return object(name) {
        ui.text(nameLabel, {
            text = "", size = 26, x = -58, y = 26, width = 236, height = 40, align = "Left", depth = 5, color = color,
        }),
        ui.level(levelLabel, {
            size = 22, x = -58, y = -24, align = "Left", depth = 5, color = ui.color.soft,
            ui.picture("icon", { picture = "star", width = 26, x = 84, depth = 5, active = false }),
        }),
    }
end

local slot = object "Charactor" {
    active = false,
    Widget { width = 380, height = 140, keepColliderFitted = true },
    Button {},
    DragScroll {},
    object "rolenamebg" {
        picture("grd", 0, 0, 380, "Bg_jshd", { height = 140, depth = 1 }),
        facts("Select", "rolename", "rolelevel"),
        facts("Unselect", "NM", "LV", ui.color.soft),
        ui.text("createlabel", { text = "", size = 26, x = -58, width = 236, height = 40, align = "Left", depth = 5 }),
        ui.picture("createTag", { picture = "button_round", width = 96, x = -122, depth = 3 }),
    },
    ui.picture("AddImage", { picture = "plus", width = 56, x = -122, y = 1, color = ui.color.accent, depth = 4 }),
    picture("touxiang", -122, 0, 104, "Icon_jsl_1"),
    picture("touxiang2", -122, 0, 104, "Icon_js1"),
    ui.button("deletebtn", { width = 108, height = 56, x = 122, y = -34, depth = 5, caption(108, 22) }),
}

local function arrow(name, y, file)
    return object(name) {
        active = false, position = { -400, y },
        ui.picture("Light", { picture = "light", width = 90, color = "140F10C0", depth = 1 }),
        ui.picture("Arrow", { picture = file, width = 44, color = ui.color.accent, depth = 2 }),
    }
end

local choose = object "ChooseCharacterUI" {
    title(),
    object "Charactors" {
        position = { -430, 0 },
        Panel {
            depth = 12, clips = true, clipCenter = { 31, 0 },
            clipSize = { 460, 480 },
        },
        ScrollView { verticalBar = ref "fadeSlider" },
        object "Content" { position = { 0, -150 } },
    },
    slot,
    -- Nobody sees it; the arrows tell how far the list is scrolled.
    object "fadeSlider" {
        position = { -700, 0 },
        Widget { width = 4, height = 480 },
        ScrollBar { thumb = ref "Thumb", direction = "TopToBottom" },
        object "Thumb" { Widget { width = 4, height = 480 } },
    },
    object "UpDownTip" {
        Panel { depth = 14 },
        arrow("Up", 226, "arrow_up"), arrow("Down", -226, "arrow_down"),
    },
    object "CharacterNameUI" {
        ui.text("PlayerName", { text = "", size = 30, x = 260, y = -224, width = 400, height = 48, effect = "Outline", depth = 6 }),
    },
    gold "anniulv",
}

-- --- Creating ---

local function class(number, stem)
    local function look(name, frame, face, color)
        return object(name) {
            ui.frame("Back", { picture = frame, width = 240, height = 104, depth = 1 }),
            picture("touxiang", -70, 0, 84, face),
            object "GameObject" {
                ui.text("Label", { text = "", size = 24, x = -16, width = 124, height = 40, align = "Left", color = color, depth = 5 }),
            },
        }
    end
    return object("Vocation" .. number) {
        position = { -488, 312 - 112 * number },
        Widget { width = 240, height = 104, keepColliderFitted = true },
        Button {},
        ui.frame("Ground", { picture = "plain", width = 230, height = 94, color = ui.color.ground .. "F4", depth = 0 }),
        look("Select", "row_on", "Icon_" .. stem .. "l_1", "FFFFFF"),
        look("UnSelect", "panel", "Icon_" .. stem .. "1", ui.color.soft),
    }
end

local function strength(name, row)
    return ui.text(name, {
        text = "", size = 22, x = -146, y = 63 - 36 * row, width = 124, height = 32, align = "Left", color = ui.color.soft, depth = 5,
    })
end

local function strengths(name, file) return picture(name, 60, 9, 154, file, { height = 134 }) end

local function skill(number)
    return object("v" .. number) {
        position = { 100 * number - 200, -166 },
        Sprite { atlas = atlas, picture = "Icon_js" .. number + 1, width = 76, height = 76, depth = 4 },
        ui.frame("Rim", { picture = "slot_rim", width = 88, height = 88, depth = 5, color = ui.rarity[1] }),
    }
end

-- What a class can do. It comes from the left, behind the classes.
local detail = object "GameObject" {
    position = { -286, 86 },
    object "CharacterDetailUI" {
        position = { -1100, -50 },
        PositionTween { from = { -1100, -50 }, to = { 100, -50 }, duration = 0.25, enabled = false },
        ui.frame("Ground", { picture = "plain", width = 336, height = 452, color = ui.color.ground .. "F4", depth = -3 }),
        ui.frame("Frame", { picture = "panel", width = 348, height = 464, depth = -2 }),
        ui.text("VocationName", { text = "", size = 30, x = -146, y = 196, width = 292, height = 44, align = "Left", color = ui.color.accent, depth = 5 }),
        picture("job", -114, 162, 72, "Icon_js"),
        ui.text("VocationDescription", {
            text = "", size = 20, x = -66, y = 158, width = 220, height = 116, align = "Left", depth = 5, maxLines = 0,
        }),
        object "InfoBg" {
            object "Pro" {
                strength("sc", 0), strength("jd", 1), strength("at", 2), strength("ct", 3),
                strengths("proTag", "Bg_zljs"), strengths("proTag2", "Bg_zlfs"), strengths("proTag3", "Bg_zllm"),
            },
            ui.text("changeVLabel", {
                text = "", size = 22, x = -146, y = -98, width = 292, height = 32, align = "Left", color = ui.color.accent, depth = 5,
            }),
            skill(1), skill(2), skill(3),
        },
    },
}

local create = object "CreateCharacterUI" {
    title(),
    class(1, "js"), class(2, "fs"), class(3, "ld"),
    object "RandomName" {
        hung("Bottom", 794, 662),
        object "TextBG" {
            position = { -36, 0 },
            Sprite { atlas = ui.atlas, picture = "field", kind = "Sliced", width = 308, height = 64, depth = 2, keepColliderFitted = true },
            TextInput { label = ref "Text", limit = 24 },
            object "Text" {
                position = { -136, 0 },
                Label {
                    text = "", fontSize = 24, color = ui.color.text, width = 272, height = 36, depth = 4, pivot = { 0, 0.5 },
                    alignment = "Left", fit = "Clamp", maxLines = 1, markup = false,
                },
            },
        },
        ui.button("RandomBtn", { icon = "again", width = 64, height = 64, x = 158, depth = 3 }),
    },
    -- It floats up from the middle and fades.
    object "PopText" {
        Panel { depth = 16 },
        PositionTween { from = { 0, 0 }, to = { 0, 90 }, duration = 1.6, enabled = false },
        AlphaTween { from = 1, to = 0, duration = 1.6, enabled = false },
        ui.text("Label", { text = "", size = 28, color = ui.color.bad, effect = "Outline", depth = 2 }),
    },
    gold "anniulv",
}

return object "ChooseCharacterUI" {
    ui.panel "windows",
    object "CreateCharacterPanel" {
        object "Shade" {
            hung("Top", 640, 100),
            ui.picture("Fade", { picture = "fade", width = 3000, height = 260, color = "140F10D0", depth = -6 }),
        },
        object "clickpanel" { Widget { width = 3000, height = 2000, depth = -8, keepColliderFitted = true } },
        detail, choose, create,
        -- The question before a character goes is a box; these only answer it.
        object "DeleteCharacterUI" { active = false, object "anniuhong" { Button {} }, object "anniulv" { Button {} } },
        object "backbtn" {
            hung("Top", 1176, 40),
            Sprite { atlas = ui.atlas, picture = "button_dark", kind = "Sliced", width = 160, height = 56, depth = 3, keepColliderFitted = true },
            Button { normalPicture = "button_dark", pressedPicture = "button_dark_pressed", pressedColor = "FFFFFF", pressedScale = 0.97 },
            ui.text("backlabel", { text = "", size = 24, width = 140, height = 40, y = 1, depth = 5, maxLines = 1 }),
        },
    },
}
