local win = include "ui/windows.part"
local ui = win.ui
win.hang "Top"

return object "OtherPlayer" {
    ui.panel "main",
    win.plate("Back", 484, 16, 356, 76),
    win.round("Sign", 440, 10, 88, "person"),
    win.text("Name", 534, 22, 224, 30, "", { markup = false }),
    win.text("Level", 758, 22, 74, 30, "", { align = "Right", size = 20, color = ui.color.soft }),
    win.bar("Hp", 532, 56, 300, 24, 1, "6FAE4A"),
    win.text("HpText", 532, 56, 300, 24, "", { align = "Center", size = 20, effect = "Outline" }),
}
