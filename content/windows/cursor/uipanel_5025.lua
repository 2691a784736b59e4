-- The thing that the finger carries. Nothing here can be touched, or nothing could be dropped on what lies below.
local win = include "ui/windows.part"
local ui = win.ui

return object "Cursor" {
    ui.panel "tips",
    object "Held" {
        active = false,
        -- A little above the finger, which would hide it.
        object "Thing" {
            position = { 0, 30 }, scale = 0.95,
            ui.picture("Shade", { picture = "light", width = 130, y = -6, color = "0000008C", depth = 0 }),
            ui.picture("Icon", { picture = "", width = 80, depth = 1 }),
            ui.text("Count", { text = "", size = 20, x = 36, y = -30, align = "Right", effect = "Outline" }),
        },
    },
}
