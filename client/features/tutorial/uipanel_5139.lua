-- A function has opened. A tap anywhere goes on.
local win = include "ui/windows.part"
local ui = win.ui

return object "FunctionOpenUI" {
    ui.panel "announcement",
    ui.picture("bg", { picture = "plain", width = 3000, height = 2000, alpha = 0.01, touch = true }),
    object "RootWin" {
        win.card("Card", 380, 210, 520, 300),
        object "Panel" {
            ui.picture("icon", { picture = "gear", width = 120, y = 64, depth = 3, color = ui.color.accent }),
        },
        ui.text("title", { text = "", size = 32, y = -44, width = 472, height = 48, color = ui.color.accent }),
        ui.text("hint", { text = "", size = 20, y = -104, width = 472, height = 32, color = ui.color.soft }),
    },
}
