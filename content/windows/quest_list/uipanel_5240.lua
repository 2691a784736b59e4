-- What the player is asked to do. A tap leads him on.
local win = include "ui/windows.part"
local ui = win.ui
win.hang "Left"

return object "QuestList" {
    ui.panel "main",
    win.group("Quest", 156, 216) {
        Widget { width = 288, height = 88, keepColliderFitted = true },
        win.plate("Back", 12, 172, 288, 88),
        win.text("Name", 28, 180, 228, 32, "", { color = ui.color.accent, maxLines = 1 }),
        win.text("State", 28, 214, 256, 36, "", { size = 20 }),
        win.picture("Done", 260, 180, 28, "check_mark"),
    },
    win.group("Idle", 156, 210) {
        active = false,
        Widget { width = 288, height = 76, keepColliderFitted = true },
        win.plate("Back", 12, 172, 288, 76),
        win.text("Label", 24, 176, 264, 68, "", { size = 20, align = "Center", maxLines = 2 }),
    },
}
