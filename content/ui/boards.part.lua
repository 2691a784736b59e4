-- What boards over heads share. They are drawn together behind the main screen: what has the same depth on all of them
-- goes into few drawing calls, pictures before texts. Places count from the point over the head.
local ui = include "ui/parts.part"
local boards = { ui = ui, atlas = "uiatlas/uiatlas_61900" }

boards.depth = { rows = 0, bar = 1, text = 3, speech = 4, marks = 8 }

-- A text on the world, as large as its words unless it has a `width`. `left` and `right` are edges that it follows.
function boards.text(name, settings)
    local outline = 1.6 / (settings.scale or 1)
    return object(name) {
        position = { settings.x or 0, settings.y or 0 }, scale = settings.scale,
        Label {
            text = settings.text or "", fontSize = settings.size or 20, color = settings.color or "FFFFFF",
            fit = settings.width and "GrowHeight" or "GrowFreely", width = settings.width, alignment = "Center",
            effect = settings.effect or "Outline", effectColor = "140C0AE6", effectDistance = { outline, outline },
            pivot = settings.pivot or { 0.5, 0.5 },
            depth = settings.depth or boards.depth.rows, leftEdge = settings.left, rightEdge = settings.right,
        },
        unpack(settings),
    }
end

function boards.picture(name, settings)
    return object(name) {
        position = { settings.x or 0, settings.y or 0 }, scale = settings.scale, active = settings.active,
        Sprite {
            atlas = boards.atlas, picture = settings.picture or "", kind = settings.kind or "Simple",
            width = settings.width, height = settings.height or settings.width, color = settings.color or "FFFFFF",
            depth = settings.depth or boards.depth.bar, pivot = settings.pivot or { 0.5, 0.5 },
            leftEdge = settings.left, rightEdge = settings.right, topEdge = settings.top, bottomEdge = settings.bottom,
        },
        unpack(settings),
    }
end

-- How much life is left. What follows stands on it.
function boards.life(name, y, width, height)
    return function(parts)
        return object(name) {
            position = { 0, y },
            Sprite {
                atlas = boards.atlas, picture = "xuetiaodi", width = width + 4, height = height + 4,
                depth = boards.depth.bar,
            },
            ProgressBar { filled = ref "Foreground", value = 1 },
            boards.picture("Foreground", {
                picture = "xuetiaolv", kind = "Filled", width = width, height = height, depth = boards.depth.bar + 1,
                unpack(parts),
            }),
        }
    end
end

-- Around whom one has chosen. Code says where that is, and how wide.
function boards.brackets(name)
    local function half(side, turn)
        return object(side) {
            rotation = { 0, 0, turn }, boards.picture("Bracket", { picture = "bracket", width = 16, height = 48 }),
        }
    end
    return object(name) {
        Grid { cellHeight = 48, usesPivot = true }, half("Left", 0), object "Between" {}, half("Right", 180),
    }
end

-- --- Numbers ---

local function curve(target, isOn, ...)
    return { target = target, isOn = isOn, curve = { keys = { ... } } }
end

-- Up, and gone within a second.
local function rise(height, size)
    return curve("MoveY", true, { time = 0, value = 0, leaving = height * 4 }, { time = 0.9, value = height }),
        curve("Scale", true, { time = 0, value = size * 0.6 }, { time = 0.12, value = size * 1.25 },
            { time = 0.25, value = size }),
        curve("Fade", true, { time = 0, value = 1 }, { time = 0.55, value = 1 }, { time = 0.9, value = 0 })
end

-- To one side. Boards choose by the curve's place in the list.
local function aside(way)
    return curve("MoveX", false, { time = 0, value = 0, leaving = way * 3 }, { time = 0.9, value = way })
end
local function higher()
    return curve("MoveY", false, { time = 0, value = 0 }, { time = 0.9, value = 14 })
end

-- In digits of a colour of their own: "c" red, "h" green, "m" blue, "n" light.
function boards.glyphs(name, type, settings)
    return object(name) {
        position = { settings.x or 0, settings.y or 0 }, active = false,
        settings.isLabel and
            PictureLabel { atlas = boards.atlas, prefix = type, fontSize = 30, fit = "GrowFreely", depth = boards.depth.marks }
            or MeshText { uiAtlas = boards.atlas, TextType = type, depth = boards.depth.marks },
        CurveAnimation { curves = { rise(70, settings.size or 0.9) } },
    }
end

-- Off a point of the world: 0 and 2, 3 and 4, 1, 5 lead to the right, left, left, right. Marks for kinds of hits stand
-- before the number.
local function off(name, size, color)
    return object(name) {
        active = false,
        PictureLabel {
            atlas = boards.atlas, prefix = "n", fontSize = 30, fit = "GrowFreely", color = color, markup = false,
            depth = boards.depth.marks,
        },
        CurveAnimation {
            curves = { aside(90), aside(-90), higher(), aside(-90), higher(), aside(90), rise(64, size) },
        },
    }
end

-- Boards of players and monsters have the same ones, since their copies wait in the same pools.
function boards.numbers()
    return off("MonsterFlyStringNormal", 0.8, "FFF3D8"), off("MonsterCriticalBit", 1.15, "FFC14A"),
        off("MonsterFlyString", 0.8, "FF9C6B"), off("MonsterFlyPetHurtString", 0.75, "9ED8FF"),
        off("MonsterSoulEquipBit", 1.05, "E2A8FF")
end

function boards.dodge()
    return boards.picture("Dodge", {
        picture = "dodge", width = 44, active = false, depth = boards.depth.marks,
        CurveAnimation { curves = { rise(40, 1) } },
    })
end

return boards
