-- What is said in a story, along the lower edge. A tap brings the next line.
local win = include "ui/windows.part"
local ui = win.ui
win.hang "Bottom"

return object "StoryDialog" {
    ui.panel "dialogue",
    object "Band" {
        ScreenAnchor { side = "Bottom" },
        win.frame("Back", -309, 540, 1898, 180, "plain", { color = "140F10", depth = -4, touch = true }),
        win.frame("Line", -309, 538, 1898, 2, "plain", { color = ui.color.accent, depth = -3 }),
        win.text("Name", 190, 556, 800, 40, "", { size = 26, color = ui.color.accent }),
        win.text("Words", 190, 592, 860, 84, "", { size = 26, maxLines = 2 }),
        win.picture("More", 1058, 618, 32, "arrow_right", { color = ui.color.accent }),
    },
}
