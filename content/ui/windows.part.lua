-- Whole windows, and their parts placed as one reads them off a drawing: by rectangles on a screen of 1280 × 720, with
-- x and y of the upper left corner, width and height. A window begins with
--
--   local win = include "ui/windows.part"
--
-- What it holds is counted from the anchor that it hangs on: the middle, unless `win.hang` names another one before.
-- Parts bear the names that the window's class looks for. `settings` is always optional and goes to the functions of
-- ui/parts.part. All contents stand on the 1280 × 720; only the dark ground goes on to the edges of larger screens.
-- Boxes that ask something come from ui/box.part.
local ui = include "ui/parts.part"
local win = { ui = ui }

local soft, faint, accent = ui.color.soft, ui.color.faint, ui.color.accent
local white = "FFFFFF"
local unchosen = "A59169" -- what code sets the letters of pages to

-- --- Places ---

local anchors = {
    TopLeft = { 0, 0 }, Top = { 640, 0 }, TopRight = { 1280, 0 }, Left = { 0, 360 }, Center = { 640, 360 },
    Right = { 1280, 360 }, BottomLeft = { 0, 720 }, Bottom = { 640, 720 }, BottomRight = { 1280, 720 },
}
local here = anchors.Center -- what places are counted from

function win.hang(anchor) here = anchors[anchor] or error("there is no anchor " .. tostring(anchor), 2) end

-- The settings of a part with its place.
local function place(x, y, width, height, settings)
    settings = settings or {}
    settings.x, settings.y = x + width / 2 - here[1], here[2] - y - height / 2
    settings.width, settings.height = width, height
    return settings
end
win.place = place

-- An object at a point, for parts that code moves from there or scales.
function win.group(name, x, y)
    local outer = here
    here = { x, y }
    return function(parts)
        here = outer
        parts.position = { x - outer[1], outer[2] - y }
        return object(name)(parts)
    end
end

-- The parts of a list without those that a condition left out.
function win.those(list)
    local kept = {}
    for i = 1, table.maxn(list) do
        if list[i] then kept[#kept + 1] = list[i] end
    end
    return unpack(kept)
end

-- An object with what `make(i, ...)` answers for each entry of a list.
function win.many(name, list, make)
    local parts = {}
    for i, entry in ipairs(list) do
        for _, part in ipairs { win.those { make(i, unpack(entry)) } } do parts[#parts + 1] = part end
    end
    return object(name)(parts)
end

-- --- Parts ---

function win.frame(name, x, y, width, height, file, settings)
    settings = place(x, y, width, height, settings)
    settings.picture, settings.depth = file, settings.depth or 0
    return ui.frame(name, settings)
end

function win.picture(name, x, y, size, file, settings)
    settings = place(x, y, size, size, settings)
    settings.picture, settings.depth = file, settings.depth or 3
    return ui.picture(name, settings)
end

-- `size`: 22 for what one reads, 20 for what explains; `align`, `color`, `effect` "Outline" on the world.
function win.text(name, x, y, width, height, words, settings)
    settings = place(x, y, width, height, settings)
    settings.text, settings.align = words, settings.align or "Left"
    settings.x = settings.x + width * ({ Left = -0.5, Center = 0, Right = 0.5 })[settings.align]
    settings.size, settings.depth = settings.size or 22, settings.depth or 6
    settings.maxLines = settings.maxLines or height < 70 and 1 or nil
    return ui.text(name, settings)
end

-- "66/1": the same beside things and at bars.
function win.pair(name, x, y, width, height, align)
    local settings = place(x, y, width, height, { align = align or "Left", depth = 6 })
    settings.x = settings.x + width * ({ Left = -0.5, Center = 0, Right = 0.5 })[settings.align]
    return ui.pair(name, settings)
end

-- "Lv.45", where code writes only the number.
function win.level(name, x, y, width, height, settings)
    settings = place(x, y, width, height, settings)
    settings.align = settings.align or "Left"
    settings.x = settings.x + (settings.align == "Left" and -0.5 or 0.5) * width
    settings.depth = settings.depth or 6
    return ui.level(name, settings)
end

function win.plate(name, x, y, width, height, file)
    return ui.plate(name, place(x, y, width, height, { picture = file }))
end

function win.bar(name, x, y, width, height, value, color)
    return ui.bar(name, place(x, y, width, height, { value = value, color = color }))
end

function win.round(name, x, y, size, file, settings)
    settings = place(x, y, size, size, settings)
    settings.size, settings.icon = size, file
    return ui.round(name, settings)
end

function win.button(name, x, y, width, height, words, settings)
    settings = place(x, y, width, height, settings)
    settings[#settings + 1] = ui.text("Label", {
        text = words, size = settings.size or 24, color = settings.look == "gold" and ui.color.ink or nil, y = 1,
        width = width - 20, height = height - 8, depth = 3, maxLines = 1,
    })
    return ui.button(name, settings)
end

-- What most came for: one on a page, at its lower right.
function win.gold(name, x, y, width, words)
    return win.button(name, x, y, width, 68, words, { look = "gold", size = 28 })
end

-- A button with a sign.
function win.sign(name, x, y, file)
    return ui.button(name, place(x, y, 60, 56, { icon = file }))
end

-- What can be chosen: a row, a page, a filter. The chosen one is lit.
function win.row(name, x, y, width, height, chosen)
    return win.frame(name, x, y, width, height, chosen and "row_on" or "row", { touch = true })
end

-- A box to tick, with its text. The guild's code knows the tick as "mark".
function win.check(name, x, y, width)
    local left = 30 - width / 2
    return ui.frame(name, place(x, y, width, 56, {
        picture = "row", depth = 2, touch = true,
        ui.picture("Box", { picture = "check_box", width = 32, x = left, depth = 3 }),
        ui.picture("mark", { picture = "check_mark", width = 32, x = left, depth = 4, active = false }),
        ui.text("Label", { text = "", size = 20, x = left + 24, align = "Left", width = width - 62, height = 32, depth = 3 }),
    }))
end

-- A frame on the world that nothing shines through.
function win.card(name, x, y, width, height, file)
    return object(name) {
        win.frame("Ground", x + 6, y + 6, width - 12, height - 12, "plain", { color = ui.color.ground .. "F4", depth = -2 }),
        win.frame("Frame", x, y, width, height, file or "panel", { depth = -1 }),
    }
end

-- A small lamp for a state; a word tells the same.
function win.lamp(name, x, y, color)
    return object(name) {
        win.picture("Glow", x - 16, y - 16, 64, "light", { color = color }),
        win.picture("Flame", x - 4, y - 4, 40, "light", { color = color, depth = 4 }),
    }
end

-- A round head or sign.
function win.head(name, x, y, size, file, color)
    return object(name) {
        win.picture("Rim", x, y, size, "button_round", { depth = 2 }),
        win.picture("Head", x + size * 0.18, y + size * 0.18, size * 0.64, file, { color = color }),
    }
end

-- A thing: its picture or one word, its `quality` from 0 to 5 (none: an empty place), its `count`, and a sign when it
-- is `better` than what is worn.
function win.slot(name, x, y, size, file, quality, count, better)
    local word = file:find "^%u" and file or nil
    return ui.slot(name, place(x, y, size, size, {
        size = size, icon = not word and file or nil, rarity = quality and quality + 1, count = count,
        win.those {
            word and ui.text("Word", { text = word, size = 18, depth = 5, color = quality and soft or faint }),
            better and ui.picture("signImg", {
                picture = "arrow_up", width = 32, depth = 5, x = 18 - size / 2, y = size / 2 - 18,
                color = ui.color.good,
            }),
        },
    }))
end

-- A name on the left, its value on the right, and what it grows by.
function win.fact(name, x, y, width, words, value, gain)
    local edge = x + width - (gain and 80 or 0)
    return object(name) {
        win.text("name", x, y, edge - x - 64, 32, words, { color = soft }),
        win.text("value", edge - 100, y, 100, 32, value, { align = "Right" }),
        gain and win.text("NextAttr", x + width - 74, y, 74, 32, gain, { align = "Right", color = ui.color.good })
            or nil,
    }
end

function win.heading(name, x, y, width, words)
    return object(name) {
        win.text("title_label", x, y, width, 30, words, { size = 24, color = accent }),
        win.frame("Line", x, y + 36, width, 2, "plain", { color = ui.color.line }),
    }
end

-- Pages or sections in a column on the left, six at most: { { "Word", locked }, … }. Where code sets the size of the
-- letters, the label is authored at the scale that makes 24 of them.
function win.column(x, y, chosen, list)
    return object "left-scroll" {
        win.many("grid", list, function(i, word, locked)
            local top = y + 72 * (i - 1)
            return win.row("btn" .. i, x, top, 168, 64, i == chosen),
                win.text("label" .. i, x + 4, top, 160, 64, word, {
                    align = "Center", size = 24, color = locked and faint or i == chosen and white or unchosen,
                }),
                locked and win.picture("lock" .. i, x + 138, top + 20, 24, "lock", { color = faint })
        end),
    }
end

-- The button of a page in such a column, which code copies. It sets the letters to `size`: here they become 24.
function win.page_button(size)
    local small = 24 / size
    return ui.frame("btn", place(24, 92, 168, 64, {
        picture = "no_select", depth = 2, touch = true, active = false,
        object "label" {
            scale = small,
            Label {
                fontSize = size, color = ui.color.text, width = 152 / small, height = 48 / small, depth = 3, maxLines = 1,
            },
        },
        ui.picture("flag", {
            picture = "radio_mark", width = 30, x = 72, y = 20, depth = 4, color = "FF5A3C", active = false,
        }),
    }))
end

-- Pages of the character window: their tabs and filters, sections, and what lies over them, so that nothing below it
-- can be seen or tapped.
function win.tab(name, x, width, hasDot)
    local at = place(x, 92, width, 56)
    return object(name) {
        position = { at.x, at.y },
        Widget { width = width, height = 56, depth = 2, keepColliderFitted = true },
        ui.frame("Background", { picture = "common_btn_gray", width = width, height = 56, depth = 2 }),
        ui.text("label", { text = "", size = 24, width = width - (hasDot and 59 or 12), height = 40, depth = 3, maxLines = 1 }),
        hasDot and ui.picture("flag", {
            picture = "radio_mark", width = 30, x = width / 2 - 16.5, y = 16, depth = 4, color = "FF5A3C", active = false,
        }) or nil,
    }
end

function win.section(name, x, y, width)
    return object(name) {
        win.text("Label", x, y, width, 28, "", { color = accent }),
        win.frame("Line", x, y + 31, width, 2, "plain", { color = ui.color.line }),
    }
end

function win.cover(x, y, width, height)
    return object "Card" {
        win.frame("Ground", x + 6, y + 6, width - 12, height - 12, "plain", { color = ui.color.ground, depth = 0, touch = true }),
        win.frame("Frame", x, y, width, height, "tooltip", { depth = 1 }),
    }
end

-- Filters in a row above the list that they sift: { { "Word" }, … }.
function win.filters(x, y, width, chosen, list)
    local step = (width + 8) / #list
    return win.many("topToggle", list, function(i, word)
        local left = x + step * (i - 1)
        return win.row("tab" .. i, left, y, step - 8, 56, i == chosen),
            win.text("label" .. i, left, y, step - 8, 56, word, {
                align = "Center", size = 24, color = i == chosen and white or soft,
            })
    end)
end

-- --- Windows ---

-- The dark ground goes on to the edges of every screen, and takes the taps that miss the window.
function win.ground()
    return ui.picture("Ground", place(-860, -640, 3000, 2000, {
        picture = "plain", color = ui.color.ground, depth = -6, touch = true,
    }))
end

-- The same for a window that leaves the world in view, and for sheets.
function win.shade(name, depth) return ui.shade(name, depth, place(-860, -640, 3000, 2000)) end

-- What title and money stand on.
function win.strip()
    return object "Strip" {
        win.frame("Back", -309, -120, 1898, 198, "plain", { color = "140F1090", depth = -5 }),
        win.frame("Line", -309, 78, 1898, 2, "plain", { color = "D8BF9480", depth = -5 }),
    }
end

local function window(name, own, parts)
    table.insert(own, 1, ui.panel "windows")
    for _, part in ipairs(parts) do own[#own + 1] = part end
    return object(name)(own)
end

-- Over the whole screen, with title, help and what the player owns. It needs no frame.
function win.large(name, title, parts)
    local money = { { "masonry_icon" }, { "masonry_icon", true }, { "gold_icon" } }
    return window(name, {
        win.ground(),
        object "TopCommonGold" {
            win.strip(),
            win.text("title", 32, 16, 164, 48, title, { size = 32, color = accent }),
            win.button("wenhao", 200, 12, 56, 56, "?", { size = 28 }),
            win.many("Grid", money, function(i, file, isBound)
                local x = 1190 - 210 * i
                return win.frame("money" .. i - 1, x, 18, 196, 44, "field"),
                    win.picture("moneyIcon" .. i, x + 6, 23, 34, file),
                    win.text("countLab" .. i, x + 42, 18, 120, 44, "0", { align = "Right" }),
                    win.picture("AddMoneyBtn" .. i, x + 162, 25, 30, "plus", { color = accent }),
                    isBound and win.picture("Knot", x + 6, 23, 34, "knot", { depth = 4 })
            end),
            win.sign("ExitBtn", 1196, 12, "close"),
        },
    }, parts)
end

-- 880 × 600, before the world or another window.
function win.medium(name, title, parts)
    return window(name, {
        win.shade("Ground", -6),
        win.frame("Frame", 186, 46, 908, 628, "window", { depth = -5 }),
        win.text("title", 224, 76, 600, 48, title, { size = 32, color = accent }),
        win.sign("close-btn", 996, 72, "close"),
    }, parts)
end

return win
