-- What passes in front of everything else. Texts stand in copies of each "TipLabel".
local win = include "ui/windows.part"
local ui = win.ui

-- A plate that reaches from one part to another, or around a text.
local function plate(height, first, last, margin)
    return object "bg" {
        Sprite {
            atlas = ui.atlas, picture = "field", kind = "Sliced", height = height, color = ui.color.plate, depth = 0,
            leftEdge = { target = ref(first), share = 0, offset = -margin },
            rightEdge = { target = ref(last), share = 1, offset = margin },
        },
    }
end
local function around(text, height) return plate(height, text, text, 12) end

-- Lines that rise into their place; the lower edge of the first one is at `bottom`.
local function rising(name, x, bottom, settings)
    settings.text = ""
    return object(name) { position = { x - 640, 360 - bottom }, ui.text("TipLabel", settings) }
end

-- It can be read for most of the time.
local function announcement(name, x, y, color, seconds)
    return ui.text(name, {
        text = "", x = x - 640, y = 360 - y, size = 30, color = color, active = false, around(name, 40),
        AlphaTween {
            from = 1, to = 0, duration = seconds, enabled = false,
            curve = { keys = { { time = 0, value = 0 }, { time = 0.75, value = 0 }, { time = 1, value = 1 } } },
        },
        ScaleTween { from = { 1.4, 1.4, 1 }, to = { 1, 1, 1 }, duration = 0.2, enabled = false },
    })
end

-- What an activity has brought, over the middle of the world.
local function result(name, panel)
    return function(parts)
        return object(name) {
            active = false, panel, Panel { depth = 20 },
            win.card("Back", 440, 180, 400, 260),
            ui.frame("Touch", win.place(440, 180, 400, 260, { picture = "plain", color = "FFFFFF00", depth = -3, touch = true })),
            unpack(parts),
        }
    end
end
local function confirm(name, label)
    return ui.button(name, win.place(540, 364, 200, 60, {
        look = "gold", ui.text(label, { text = "", size = 24, color = ui.color.ink, width = 180, height = 40, depth = 4 }),
    }))
end
local function line(name, y, settings)
    settings.align = "Center"
    return win.text(name, 460, y, 360, 36, "", settings)
end

return object "SystemHit" {
    ui.panel "tips",
    object "worldtip" {
        ui.panel "answers", -- whoever has fallen reads them, too
        object "grid" {
            position = { 0, 212 }, Grid { cellWidth = 440, cellHeight = 34, limit = 1 },
            ui.text("TipLabel", {
                text = "", width = 420, depth = 2, pivot = { 0.5, 1 },
                object "bg" {
                    Sprite {
                        atlas = ui.atlas, picture = "field", kind = "Sliced", width = 440, color = ui.color.plate, depth = 0,
                        topEdge = { target = ref "TipLabel", share = 1, offset = 6 },
                        bottomEdge = { target = ref "TipLabel", share = 0, offset = -6 },
                    },
                },
            }),
        },
    },
    rising("systemtip", 640, 280, { depth = 2, around("TipLabel", 32) }),
    rising("resMoney", 710, 386, {
        align = "Left", color = ui.color.accent, depth = 2, around("TipLabel", 27), TweenLabel { DeltaPos = 5 },
    }),
    rising("resExp", 710, 386, {
        align = "Left", color = ui.color.good, depth = 2, around("TipLabel", 27),
        PositionTween { from = { 0, 0, 0 }, to = { 0, -110, 0 }, enabled = false },
    }),
    object "resCustomPosTip" { object "grid" { ui.text("TipLabel", { text = "", depth = 2, around("TipLabel", 32) }) } },

    announcement("BossTips", 640, 142, ui.color.bad, 1),
    announcement("MonsterBatch", 994, 211, ui.color.accent, 5),
    object "PowerValueLabel" {
        active = false,
        win.group("bg", 610, 422) {
            plate(36, "Icon", "label/UPSign", 10),
            win.picture("Icon", 530, 406, 32, "sword"),
            win.text("Plus", 568, 404, 16, 36, "+", { size = 30, color = ui.color.accent }),
            ui.text("label", {
                text = "", x = 586 - 610, align = "Left", size = 30, color = ui.color.accent,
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
            ui.plate("bg", { width = 116, height = 36, x = 54 }),
            ui.text("Up", { text = "", x = 38, align = "Left", color = ui.color.good, depth = 5 }),
        },
    },

    object "refreshMonster" {
        active = false, MonsterCountdown {},
        ui.plate("bg", win.place(892, 232, 204, 28)),
        win.text("bglabel", 900, 232, 150, 28, "", { size = 20 }),
        win.text("label", 1050, 232, 38, 28, "", { color = ui.color.accent, align = "Right" }),
    },
    object "RefreshMonsterBatch" {
        active = false, MonsterCountdownLine {},
        win.text("TipLabel", 892, 260, 204, 26, "", {
            size = 20, align = "Center", effect = "Outline",
            AlphaTween { from = 0, to = 1, duration = 0.3, enabled = false },
        }),
    },
    result("PassionAreaTotalGet", PassionAreaTotal {}) {
        line("Desc", 196, { size = 24, color = ui.color.accent }), line("Exp", 244, {}), line("WeiWang", 280, {}),
        line("LeftTime", 322, { size = 20, color = ui.color.soft }), confirm("confirmbtn", "Label"),
    },
    result("ActivityEnd", ActivityEnd {}) {
        object "bg" {
            win.picture("title", 592, 192, 96, "guardsucceed"),
            win.text("desc", 460, 292, 360, 64, "", { align = "Center", size = 20, maxLines = 0 }),
        },
        confirm("confirmbtn", "countDown"),
    },
    result("DartResult", DartResult {}) {
        object "static" { win.picture("bg", 592, 196, 96, "dart-succeed"), line("Outcome", 308, {}) },
        confirm("OkBtn", "countDown"),
    },
    object "MountWin" {
        active = false, MountWindow {}, Panel { depth = 19 },
        win.picture("mountBg", 784, 374, 132, "light", { color = ui.color.accent, depth = 0 }),
        object "Arrow" {
            ui.plate("Back", win.place(750, 344, 200, 32)),
            win.text("Label", 756, 344, 188, 32, "", { align = "Center" }),
        },
        win.picture("btn", 802, 392, 96, "CreatMount", { touch = true }),
    },
    object "MountSucceed" { position = { 210, -80 }, MountSucceed {} },
}
