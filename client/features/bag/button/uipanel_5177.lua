-- Opens the bag. What the player gains flies here.
local win = include "ui/windows.part"
local ui = win.ui
win.hang "Bottom"

return object "BagShortKeyUI" {
    ui.panel "main",
    object "bag" {
        win.round("bag", 836, 618, 80, "bag", {
            within = true,
            ui.text("label", {
                text = "", size = 20, y = -22, width = 72, height = 24, depth = 5, effect = "Outline",
            }),
            ui.text("FullLab", {
                text = "", size = 20, x = -12, y = 32, width = 56, height = 24, depth = 6, effect = "Outline",
                color = ui.color.bad, active = false,
                ScaleTween { from = { 1, 1, 1 }, to = { 1.2, 1.2, 1 }, duration = 0.5, style = "PingPong" },
            }),
            ui.picture("newItem", {
                picture = "radio_mark", width = 32, x = 28, y = 28, depth = 6, color = "FF5A3C", active = false,
            }),
        }),
    },
}
