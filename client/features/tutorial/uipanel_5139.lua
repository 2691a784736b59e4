-- A function has opened. A tap anywhere goes on.
local win = include "ui/windows.part"
local ui = win.ui

return object "FunctionOpenUI" {
    ui.panel "announcement",
    ui.picture("bg", { picture = "plain", width = 3000, height = 2000, color = "140C0AFF", alpha = 0.6, touch = true }),
    object "RootWin" {
        object "Panel" {
            ui.picture("icon", { picture = "gear", width = 140, y = 30, depth = 3, color = ui.color.accent }),
        },
        ui.text("title", { text = "", size = 32, y = -96, width = 640, height = 48, color = ui.color.accent }),
        ui.text("hint", { text = "", size = 20, y = -150, width = 640, height = 32, color = ui.color.soft }),
    },
}
