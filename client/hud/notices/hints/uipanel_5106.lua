-- What passes in front of everything else. Texts stand in copies of each "TipLabel".
local win = include "ui/windows.part"
local ui = win.ui

-- A plate that is as long as the text around it.
local function plate(height)
    local function edge(share, offset) return { target = ref "TipLabel", share = share, offset = offset } end
    return object "bg" {
        Sprite {
            atlas = ui.atlas, picture = "field", kind = "Sliced", height = height, color = "FFFFFFD8", depth = 0,
            leftEdge = edge(0, -20), rightEdge = edge(1, 20),
        },
    }
end

-- Lines that rise into their place; the lower edge of the first one is at `bottom`.
local function rising(name, x, bottom, settings)
    settings.text = ""
    return object(name) { position = { x - 640, 360 - bottom }, ui.text("TipLabel", settings) }
end

local function keys(...) return { keys = { ... } } end
-- It can be read for most of the time.
local function fade(seconds)
    return AlphaTween {
        from = 1, to = 0, duration = seconds, enabled = false,
        curve = keys({ time = 0, value = 0 }, { time = 0.75, value = 0 }, { time = 1, value = 1 }),
    }
end
local function appear()
    return ScaleTween { from = { 1.4, 1.4, 1 }, to = { 1, 1, 1 }, duration = 0.2, enabled = false }
end

return object "SystemHit" {
    ui.panel "tips",
    object "worldtip" {
        object "grid" {
            position = { 0, 200 }, Grid { cellWidth = 440, cellHeight = 28, limit = 1 },
            ui.text("TipLabel", {
                text = "", width = 440, height = 27, effect = "Outline", depth = 2,
                ui.plate("bg", { width = 460, height = 28 }),
            }),
        },
    },
    rising("systemtip", 640, 336, { depth = 2, plate(34) }),
    rising("resMoney", 710, 376, { align = "Left", color = ui.color.accent, effect = "Outline" }),
    rising("resExp", 710, 372, {
        align = "Left", color = ui.color.good, effect = "Outline",
        PositionTween { from = { 0, 0, 0 }, to = { 0, -110, 0 }, enabled = false },
    }),
    object "resCustomPosTip" { object "grid" { ui.text("TipLabel", { text = "", depth = 2, plate(34) }) } },

    win.text("BossTips", 390, 204, 500, 40, "", {
        align = "Center", size = 30, color = ui.color.bad, effect = "Outline", active = false, fade(1), appear(),
    }),
    win.text("MonsterBatch", 902, 186, 184, 50, "", {
        align = "Center", size = 30, color = ui.color.accent, effect = "Outline", active = false, fade(5), appear(),
    }),
    object "PowerValueLabel" {
        active = false,
        object "bg" {
            win.plate("Ground", 540, 404, 200, 36),
            win.picture("Icon", 552, 406, 32, "sword"),
            win.text("Plus", 592, 404, 16, 36, "+", { size = 30, color = ui.color.accent }),
            ui.text("label", {
                text = "", x = 612 - 640, y = 360 - 422, align = "Left", size = 30, color = ui.color.accent,
                ui.picture("UPSign", {
                    picture = "arrow_up", width = 28, color = ui.color.good, pivot = { -0.2, 0.5 }, depth = 4,
                }),
            }),
        },
    },
    object "PropertyValue" {
        active = false,
        object "battlebg" {
            Sprite { atlas = ui.atlas, picture = "attack", width = 34, height = 34, pivot = { 0, 0.5 }, depth = 4 },
            ui.text("Up", { text = "", x = 38, align = "Left", color = ui.color.good, effect = "Outline", depth = 5 }),
        },
    },
}
