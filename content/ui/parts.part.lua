-- The look of all windows: colours, sizes, drawing orders, and functions that make their parts. A window begins with
--
--   local ui = include "ui/parts.part"
--
-- Places and sizes are design pixels; no screen has less than 1280 × 720 of them. Each function takes a table of
-- settings, all optional unless told otherwise; `x` and `y` stand for the position. What follows in the table as a list
-- (components, objects) is added to the part. `ui/windows.part` makes whole windows, placed by rectangles.
--
-- Texts: 32 or 30 for titles, 24 on buttons and tabs, 22 for what one reads, 20 for what explains. What a finger taps is
-- 56 × 56 at least.
local ui = {}

-- The bundle with the pictures. Windows that must not need it set another one before they make parts.
ui.atlas = "ui"

ui.color = {
    text = "F3E7D0",
    soft = "C8B596",   -- less important
    faint = "8F7F6C",  -- hints
    off = "B3A28C",    -- letters of buttons that do nothing now
    accent = "FFCF73",
    ink = "3A2010",    -- on gold
    good = "A9D873",
    bad = "F08A72",
    mana = "7CC0F0",
    line = "D8BF9455",
    ground = "2A2023",  -- of windows
    plate = "FFFFFFF0", -- of what lies behind texts on the world: names there end at it
    shade = "140F10A0", -- over what a window or a box stands before
}
-- Of things, by their quality from 0 to 5.
ui.rarity = { "F0E6DC", "46A0FF", "D060F0", "FF9D00", "F0402E", "F0402E" }

-- The colours of all labels (engine/widgets/Palette.h): what they show in place of the harder ones that code and texts
-- name, and how letters can be read on buttons.
ui.palette = {
    colors = {
        { shown = ui.color.good, named = {
            "00FF00", "00E600", "00DC00", "00C800", "00C517", "00BA1A", "00B400", "009944", "1A8B01", "81FF4F", "8FC31F",
        } },
        { shown = ui.color.bad, named = { "FF0000", "FF1515", "FF3600", "E60000", "C80000", "E5004F" } },
        { shown = ui.color.accent, named = {
            "FFFF00", "FFFB00", "FFF45C", "FFF337", "FFE44D", "FFD200", "FFCC00", "FFBB18", "F0B00F",
        } },
        { shown = ui.color.mana, named = { "00FFFF", "00D8FF", "00B7EE", "11ABF2" } },
        { shown = ui.rarity[3], named = { "FF00FF", "F337F3" } },
        { shown = ui.rarity[5], named = { "E60012" } },
        { shown = ui.color.soft, named = { "A59169", "A69168", "DBCCC0", "90847C" } }, -- pages that are not chosen
    },
    letters = {
        { color = ui.color.ink, pictures = { "button_gold", "button_gold_pressed", "green-btn-1", "button4", "yellow_btn_1" } },
        { color = ui.color.text, pictures = { "button_dark", "button_dark_pressed" } },
        { color = ui.color.off, pictures = { "button_off", "gray_btn_4", "button3_gray" } },
        { color = "FFFFFF", pictures = { "TitleSelec" } }, { color = ui.color.soft, pictures = { "TitleNormal" } },
    },
}

-- What stands in front of what on the screen.
ui.order = {
    boards = -2, numbers = -1, main = 0, menus = 4, windows = 10,
    conflict = 16, -- of these, one at a time
    story = 18, dialogue = 19,
    tips = 20, skill = 24, tutorial = 28, target = 30, announcement = 34, revival = 36, answers = 37, fade = 38,
    boxes = 40, waiting = 44, loading = 50, notch = 999,
}

-- The panel of a window: all that is below it is drawn and touched as one. `order` is a name of ui.order.
function ui.panel(order)
    return Panel { block = true, sortingOrder = ui.order[order] or error("there is no order " .. tostring(order), 2) }
end

local function place(settings) return { settings.x or 0, settings.y or 0 } end

-- The components and objects that a caller adds to a part.
local function with(body, settings)
    for _, part in ipairs(settings) do body[#body + 1] = part end
    body.position = body.position or place(settings)
    if settings.active ~= nil then body.active = settings.active end
    return body
end

-- A picture: `picture` needed, `width`, `height`, `color`, `depth`, `kind`, `touch` makes it hear touches.
function ui.picture(name, settings)
    return object(name)(with({
        Sprite {
            atlas = ui.atlas, picture = settings.picture, kind = settings.kind or "Simple", width = settings.width or 48,
            height = settings.height or settings.width or 48, color = settings.color or "FFFFFF",
            depth = settings.depth or 1, pivot = settings.pivot or { 0.5, 0.5 }, keepColliderFitted = settings.touch,
            alpha = settings.alpha,
        },
    }, settings))
end

-- A frame whose borders keep their size.
function ui.frame(name, settings)
    settings.kind = "Sliced"
    return ui.picture(name, settings)
end

-- What lies behind a window that doesn't fill the screen, or behind a box: it takes the taps that miss them.
function ui.shade(name, depth, settings)
    settings = settings or {}
    settings.picture, settings.width, settings.height, settings.color = "plain", 3000, 2000, ui.color.shade
    settings.depth, settings.touch = depth, true
    return ui.picture(name, settings)
end

-- A text: `text` needed, `size`, `color`, `align` ("Left", "Center", "Right"), `depth`. With a `width` it breaks into
-- lines, with a `height` too it shrinks to fit; with `fit = "Clamp"` its end is left out instead.
function ui.text(name, settings)
    local align = settings.align or "Center"
    local across = ({ Left = 0, Center = 0.5, Right = 1 })[align]
    return object(name)(with({
        Label {
            text = settings.text, fontSize = settings.size or 22, color = settings.color or ui.color.text,
            width = settings.width or 10, height = settings.height or 10, depth = settings.depth or 3,
            fit = settings.fit or settings.height and "Shrink" or settings.width and "GrowHeight" or "GrowFreely",
            alignment = align, pivot = settings.pivot or { across, 0.5 }, spacing = settings.spacing or { 0, 4 },
            effect = settings.effect or "None", effectColor = settings.effectColor or "140C0ACC",
            effectDistance = settings.effectDistance or { 1, 1 }, markup = settings.markup,
            maxLines = settings.maxLines or settings.height and settings.height < 2 * (settings.size or 22) and 1 or 0,
            gradientBottom = settings.gradientBottom,
        },
    }, settings))
end

-- How much there is of how much, "66/1", as code writes it. `align` as for texts.
function ui.pair(name, settings)
    settings.text, settings.size, settings.color = "", 22, ui.color.text
    settings.height, settings.maxLines = settings.height or 32, 1
    return ui.text(name, settings)
end

-- A level, "Lv.45", where code writes only its number. `align` is where it ends or begins.
function ui.level(name, settings)
    settings.text, settings.width, settings.height = "", nil, nil
    settings[#settings + 1] = object "Mark" {
        Label {
            text = "Lv.", fontSize = settings.size or 22, color = settings.color or ui.color.text, fit = "GrowFreely",
            depth = settings.depth or 3, effect = settings.effect or "None", effectColor = "140C0ACC",
            rightEdge = { target = ref(name) },
        },
    }
    local mark = 1.3 * (settings.size or 22) -- how wide it is
    settings.x = (settings.x or 0) + (({ Left = mark, Right = 0 })[settings.align] or mark / 2)
    return ui.text(name, settings)
end

-- A button: `text` or `icon`, `look` ("gold", "dark"), `width`, `height`, `click` (a `call`).
function ui.button(name, settings)
    local look = "button_" .. (settings.look or "dark")
    local color = settings.look == "gold" and ui.color.ink or ui.color.text
    local depth = settings.depth or 2
    local width, height = settings.width or 160, settings.height or 60
    local body = {
        Sprite {
            atlas = ui.atlas, picture = look, kind = "Sliced", width = width, height = height, depth = depth,
            keepColliderFitted = true,
        },
        Button {
            normalPicture = look, pressedPicture = look .. "_pressed", disabledPicture = "button_off",
            pressedColor = "FFFFFF", disabledColor = "FFFFFF", pressedScale = 0.97, onClick = settings.click,
            enabled = settings.enabled,
        },
        ReadableLetters {}, DragScroll {},
    }
    local shift = settings.icon and settings.text and 16 or 0
    if settings.text then
        body[#body + 1] = ui.text("Text", {
            text = settings.text, size = settings.size or 24, color = color, x = shift, y = 1,
            width = width - 24 - 2 * shift, height = height - 8, depth = depth + 1, maxLines = 1,
        })
    end
    if settings.icon then
        body[#body + 1] = ui.picture("Icon", {
            picture = settings.icon, width = 30, color = color, depth = depth + 1,
            x = settings.text and 32 - width / 2 or 0, y = 1,
        })
    end
    return object(name)(with(body, settings))
end

-- Pictures of one colour, which take that of texts.
local signs = {}
for _, name in ipairs {
    "again", "arrow_down", "arrow_left", "arrow_right", "arrow_up", "close", "cube", "gear", "hand", "heart", "list",
    "lock", "minus", "motion", "pause", "person", "play", "plus", "search", "sound", "star", "text",
} do
    signs[name] = ui.color.text
end

-- A round button for the world: `icon` needed, `size`, `word` below it in the `room` that it has, or `within`, a red
-- `dot`. Portraits `fill` it up to their own frame.
function ui.round(name, settings)
    local size, icon = settings.size or 64, settings.icon
    local share = settings.fill and 0.94 or signs[icon] and 0.5 or 0.72
    local body = {
        Sprite {
            atlas = ui.atlas, picture = "button_round", width = size, height = size, depth = 2,
            keepColliderFitted = true,
        },
        Button { pressedScale = 0.94, onClick = settings.click },
        ui.picture("Icon", {
            picture = icon, width = math.floor(size * share), depth = 3, color = signs[icon],
            y = settings.within and size * 0.1 or 1,
        }),
    }
    if settings.word then
        local room, y = settings.room or 76, settings.within and -size * 0.27 or -size / 2 - 11
        body[#body + 1] = ui.text("Label", {
            text = settings.word, size = settings.within and 20 or 18, effect = "Outline", effectColor = "140C0A",
            effectDistance = { 2, 2 }, depth = 5, width = room, height = 24, y = y,
        })
        -- It takes taps, too. The first box is the button's own, at whose middle fingers point.
        table.insert(body, 2, BoxCollider {})
        table.insert(body, 3, BoxCollider { center = { 0, y, 0 }, size = { room, 24, 0 } })
    end
    if settings.dot then
        body[#body + 1] = ui.picture("flag", {
            picture = "radio_mark", width = 32, x = size * 0.35, y = size * 0.35, depth = 6, color = "FF5A3C",
        })
    end
    return object(name)(with(body, settings))
end

-- What lies behind texts on the world.
function ui.plate(name, settings)
    settings.picture, settings.color = settings.picture or "field", settings.color or ui.color.plate
    settings.depth = settings.depth or 0
    return ui.frame(name, settings)
end

-- Something to switch: `look` ("check", "radio", "switch"), `text` beside it, `on`, `group`, `change`.
function ui.toggle(name, settings)
    local looks = {
        check = { "check_box", "check_mark", 30, 30 }, radio = { "radio", "radio_mark", 30, 30 },
        switch = { "switch", "switch_on", 56, 32 },
    }
    local base, mark, width, height = unpack(looks[settings.look or "check"])
    return object(name)(with({
        Widget {
            width = width + (settings.text and settings.room or 0), height = 56, pivot = { 0, 0.5 },
            keepColliderFitted = true,
        },
        Toggle {
            mark = ref "Mark", isOn = settings.on or false, group = settings.group or 0, onChange = settings.change,
        },
        DragScroll {},
        ui.picture("Box", { picture = base, width = width, height = height, x = width / 2, depth = 2 }),
        ui.picture("Mark", { picture = mark, width = width, height = height, x = width / 2, depth = 3 }),
        settings.text and ui.text("Text", { text = settings.text, x = width + 10, align = "Left" }),
    }, settings))
end

-- A line to write in: `hint` shown while it is empty, `text`, `width`, `kind`, `limit`.
function ui.input(name, settings)
    local width = settings.width or 300
    return object(name)(with({
        Sprite {
            atlas = ui.atlas, picture = "field", kind = "Sliced", width = width, height = 60, depth = 2,
            keepColliderFitted = true,
        },
        TextInput {
            label = ref "Text", placeholder = settings.hint or "", placeholderColor = ui.color.faint,
            text = settings.text or "", kind = settings.kind or "Text", limit = settings.limit or 0,
            onChange = settings.change, onSubmit = settings.submit,
        },
        object "Text" {
            position = { 18 - width / 2, 0 },
            Label {
                text = settings.text or "", fontSize = 24, color = ui.color.text, width = width - 36, height = 34,
                depth = 3, pivot = { 0, 0.5 }, alignment = "Left", fit = "Clamp", maxLines = 1, markup = false,
            },
        },
    }, settings))
end

-- A bar that shows a share: `value`, `color`, `width`, `height`, `thumb` for what stands at its end. It is as long as
-- its groove.
function ui.bar(name, settings)
    local width, height = settings.width or 260, settings.height or 18
    return object(name)(with({
        Sprite { atlas = ui.atlas, picture = "groove", kind = "Sliced", width = width, height = height, depth = 2 },
        ProgressBar { filled = ref "Fill", thumb = settings.thumb, value = settings.value or 0 },
        object "Fill" {
            position = { -width / 2, 0 },
            Sprite {
                atlas = ui.atlas, picture = "fill", kind = "Sliced", width = width, height = height, depth = 3,
                pivot = { 0, 0.5 }, color = settings.color or ui.color.accent,
            },
        },
    }, settings))
end

-- A bar that the player moves: `value`, `steps`, `width`, `change`.
function ui.slider(name, settings)
    local width = settings.width or 260
    return object(name)(with({
        Widget { width = width, height = 56, keepColliderFitted = true },
        Slider {
            filled = ref "Fill", thumb = ref "Thumb", value = settings.value or 0, steps = settings.steps or 0,
            onChange = settings.change,
        },
        ui.frame("Groove", { picture = "groove", width = width, height = 16, depth = 2 }),
        object "Fill" {
            position = { -width / 2, 0 },
            Sprite {
                atlas = ui.atlas, picture = "fill", kind = "Sliced", width = width, height = 16, depth = 3,
                pivot = { 0, 0.5 }, color = settings.color or ui.color.accent,
            },
        },
        ui.picture("Thumb", { picture = "thumb", width = 40, depth = 4 }),
    }, settings))
end

-- Shows one of several texts and opens the list of them: `items` needed ({ { text =, value = }, … }), `chosen` from 0,
-- `up` where there is no room below.
function ui.choice(name, settings)
    local width, rows = settings.width or 260, #settings.items
    local listHeight = rows * 56 + 12
    return object(name)(with({
        Sprite {
            atlas = ui.atlas, picture = "field", kind = "Sliced", width = width, height = 60, depth = 2,
            keepColliderFitted = true,
        },
        DropDown {
            label = ref "Text", list = ref "List", item = ref "List/Item", items = settings.items,
            chosen = settings.chosen or 0, onChange = settings.change,
        },
        ui.text("Text", { text = "", x = 18 - width / 2, align = "Left", size = 24 }),
        ui.picture("Arrow", {
            picture = "arrow_down", width = 26, x = width / 2 - 26, depth = 3, color = ui.color.accent,
        }),
        object "List" {
            active = false, position = { 0, settings.up and listHeight + 32 or -32 },
            Panel { depth = 40 },
            ui.frame("Back", {
                picture = "tooltip", width = width + 16, height = listHeight + 16, y = -listHeight / 2, depth = 1,
                touch = true,
            }),
            object "Item" {
                position = { 0, -34 },
                Widget { width = width, height = 56, depth = 2, keepColliderFitted = true },
                Button { target = ref "Row", pressedPicture = "row_on", pressedColor = "FFFFFF" },
                ui.frame("Row", { picture = "row", width = width - 8, height = 53, depth = 2 }),
                ui.text("Text", { text = "", x = 18 - width / 2, align = "Left" }),
            },
        },
    }, settings))
end

-- A part of the screen that scrolls: `width`, `height`, `axis`, `depth` of its panel, `bar = false` for none. Its
-- contents hang below `Content`.
function ui.scroll(name, settings)
    local width, height = settings.width or 300, settings.height or 300
    local inner = settings.bar == false and width or width - 18
    return object(name) {
        position = place(settings),
        Widget { width = width, height = height },
        ui.frame("Back", {
            picture = "field", width = width, height = height, depth = 1, touch = true,
            DragScroll { view = ref "Content" },
        }),
        object "Content" {
            position = { (inner - width) / 2, 0 },
            Panel {
                depth = settings.depth or 10, clips = true, clipSize = { inner - 8, height - 8 },
                clipSoftness = { 0, 6 },
            },
            ScrollView { axis = settings.axis or "Vertical", verticalBar = settings.bar ~= false and ref "Bar" or nil },
            unpack(settings),
        },
        settings.bar ~= false and object "Bar" {
            position = { width / 2 - 13, 0 },
            Sprite {
                atlas = ui.atlas, picture = "scroll_groove", kind = "Sliced", width = 10, height = height - 16, depth = 2,
                keepColliderFitted = true,
            },
            ScrollBar { thumb = ref "Thumb", direction = "TopToBottom" },
            ui.frame("Thumb", { picture = "scroll_thumb", width = 10, height = height - 16, depth = 3 }),
        } or nil,
    }
end

-- A slot for a thing or a skill: `icon`, `count`, `rarity` from 1 to 6 (its quality and 1).
function ui.slot(name, settings)
    local size = settings.size or 80
    local parts = {
        Sprite {
            atlas = ui.atlas, picture = "slot", kind = "Sliced", width = size, height = size, depth = 2,
            keepColliderFitted = true,
        },
        ui.frame("Rim", {
            picture = "slot_rim", width = size, height = size, depth = 4,
            color = settings.rarity and ui.rarity[settings.rarity] or "FFFFFF00",
        }),
        ui.picture("Icon", { picture = settings.icon or "", width = size - 14, depth = 3 }),
        ui.text("Count", {
            text = settings.count and tostring(settings.count) or "", size = 20, x = size / 2 - 8, y = 16 - size / 2,
            align = "Right", depth = 5, effect = "Outline",
        }),
    }
    return object(name)(with(parts, settings))
end

-- The title of a page, centred above a line.
function ui.title(name, settings)
    return object(name)(with({
        ui.picture("Light", { picture = "banner", width = 380, height = 46, depth = 1 }),
        ui.text("Text", {
            text = settings.text, size = settings.size or 30, color = ui.color.accent, effect = "Shadow", y = 2,
        }),
        ui.picture("Line", { picture = "divider", width = 240, height = 12, y = -21, depth = 2 }),
    }, settings))
end

return ui
