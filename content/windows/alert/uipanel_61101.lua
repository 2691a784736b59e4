-- An alert with one to three buttons, as scripts and the status bar ask for.
local ui = include "ui/box.part"

return ui.box("Alert", {
    ui.text("Text", { text = "", size = 24, width = 496, height = 150, y = 20, depth = 11, maxLines = 0 }),
    ui.answer("Answer1", 0, -120, "gold"),
    ui.answer("Answer2", 0, -120, "dark"),
    ui.answer("Answer3", 0, -120, "dark"),
})
