-- What an activity has to tell, on the left of the world, and two buttons for who escorts a cart.
local win = include "ui/windows.part"
local ui = win.ui
win.hang "Left"

return object "ActivityInfo" {
    ui.panel "main",
    win.plate("Back", 12, 172, 288, 124),
    win.text("Title", 28, 178, 256, 32, "", { color = ui.color.accent }),
    win.text("Body", 28, 210, 260, 80, "", { size = 20, maxLines = 3 }),
    object "Escort" {
        win.plate("Back", 12, 298, 288, 72),
        win.button("Follow", 20, 304, 132, 60, "", { size = 20 }),
        win.button("GiveUp", 160, 304, 132, 60, "", { size = 20 }),
    },
}
