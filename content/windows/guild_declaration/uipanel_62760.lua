-- For developers: no window of the game has a place yet where officers write what their guild tells all others.
local win = include "ui/windows.part"
local ui = win.ui

return object "GuildDeclaration" {
    ui.panel "windows",
    win.shade("Ground", -6),
    object "Page" {
        win.frame("Frame", 346, 166, 588, 388, "window", { depth = 1 }),
        win.text("Title", 392, 200, 400, 44, "Declaration", { size = 30, color = ui.color.accent }),
        win.sign("close-btn", 846, 196, "close"),
        ui.input("Label", win.place(392, 330, 496, 60, { limit = 60 })),
        win.gold("change-btn", 520, 454, 240, "Save"),
    },
}
