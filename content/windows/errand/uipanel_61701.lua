-- What the player is asked to do, on the left of the world, with the ways there.
local win = include "ui/windows.part"
local ui = win.ui
win.hang "Left"

return object "Errand" {
    ui.panel "main",
    win.plate("Back", 12, 172, 288, 148),
    win.text("Name", 28, 180, 256, 32, "", { color = ui.color.accent }),
    win.text("State", 28, 212, 256, 28, "", { size = 20 }),
    win.button("ToHerbs", 20, 250, 132, 60, "", { size = 20 }),
    win.button("ToIlse", 160, 250, 132, 60, "", { size = 20 }),
}
