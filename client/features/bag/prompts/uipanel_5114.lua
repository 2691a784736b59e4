-- What the player has just got. Icons begin their flight to his bag where the offer stands.
local win = include "ui/windows.part"
local things = include "ui/things.part"
local ui = win.ui

-- Up first, then down, while they drift to the side.
local rising = { keys = { { time = 0, value = 0, leaving = -1.3 }, { time = 1, value = 1, arriving = 2 } } }
local drifting = { keys = { { time = 0, value = 0, leaving = 1.3 }, { time = 1, value = 1, arriving = 0.5 } } }
local shrinking = { keys = { { time = 0, value = 0 }, { time = 0.6, value = 0 }, { time = 1, value = 1 } } }

-- Easier to hit than it looks.
local function button(name, x, y, width, height, look, parts)
    parts.position = { x, y }
    table.insert(parts, 1, Widget { width = width + 16, height = height + 16, depth = 2, keepColliderFitted = true })
    table.insert(parts, 2, Button { target = ref "Face", pressedScale = 0.95, normalPicture = look })
    return object(name)(parts)
end

return object "EquipPromptUI" {
    ui.panel "main",
    win.group("EquipCell", 1014, 362) {
        active = false, Panel { depth = 1 }, -- icons come out from behind it
        win.frame("cellBg", 936, 276, 157, 164, "tooltip", { touch = true }),
        win.text("NameLab", 951, 288, 112, 40, "", { align = "Center", size = 18, maxLines = 2, spacing = { 0, 0 } }),
        things.slot("ActionIcon", { y = 3, scale = 0.75 }),
        button("HandleBtn", 0, -48, 133, 44, "button_gold", {
            ui.frame("Face", { picture = "button_gold", width = 133, height = 44, depth = 3 }),
            ui.text("label", { text = "", size = 22, x = 6, align = "Right", color = ui.color.ink, depth = 4 }),
            ui.text("seconds", { text = "", size = 22, x = 10, align = "Left", color = ui.color.ink, depth = 4 }),
        }),
        button("CloseBtn", 66, 77, 46, 46, "button_round", {
            ui.picture("Face", { picture = "button_round", width = 46, depth = 6 }),
            ui.picture("Icon", { picture = "close", width = 24, depth = 7, color = ui.color.text }),
        }),
        ui.text("label", { text = "", active = false }),
        ui.text("PowerLab", { text = "", active = false, ui.text("Label", { text = "" }) }),
    },
    win.group("ItemCell", 1014, 350) {
        active = false,
        PositionTween { enabled = false, curve = drifting },
        things.slot("ActionIcon", {
            touch = false, scale = 0.875, PositionTween { enabled = false, curve = rising },
            ScaleTween {
                enabled = false, from = { 0.875, 0.875, 1 }, to = { 0.4, 0.4, 1 }, duration = 1.3, curve = shrinking,
            },
        }),
    },
}
