local ui = include "ui/parts.part"

return object "JoyStickUI" {
    ui.panel "main",
    -- Out to the left, while the chat is open.
    PositionTween { from = { 0, 0, 0 }, to = { -440, 0, 0 }, duration = 0.3, enabled = false },
    object "stick" {
        position = { 166, -202 },
        Widget { width = 208, height = 208, keepColliderFitted = true },
        UIJoystick2 { bg = ref "Background", thumb = ref "Center" },
        ui.picture("Background", { picture = "stick", width = 208, color = "FFFFFFD0" }),
        ui.picture("Center", { picture = "stick_knob", width = 96, depth = 3 }),
    },
}
