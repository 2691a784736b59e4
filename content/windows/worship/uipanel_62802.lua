-- What the player does by staying where he is, how long he has, and what it brings.
local win = include "ui/windows.part"
local ui = win.ui
win.hang "Left"

return object "ActorState" {
    ui.panel "main",
    win.plate("Back", 12, 172, 288, 216),
    win.text("Title", 28, 178, 256, 32, "", { color = ui.color.accent }),
    win.text("Body", 28, 208, 260, 108, "", { size = 20, maxLines = 4 }),
    win.button("End", 20, 322, 272, 58, "", { size = 22 }),
}
