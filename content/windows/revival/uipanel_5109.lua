-- The player has fallen. He stays in view above the two ways to get up.
local win = include "ui/windows.part"
local ui = win.ui

return object "Revival" {
    ui.panel "revival",
    win.frame("Shade", -309, -120, 1898, 960, "plain", { color = "140F1070", depth = -6, touch = true }),
    win.frame("Frame", 286, 410, 708, 276, "window", { depth = -5 }),
    win.text("Title", 320, 436, 640, 44, "", { size = 30, align = "Center", color = ui.color.accent }),
    win.text("Killer", 320, 484, 640, 36, "", { align = "Center", markup = false }),
    win.text("Time", 320, 522, 640, 32, "", { size = 20, align = "Center", color = ui.color.soft }),
    win.button("Elsewhere", 320, 580, 312, 68, ""),
    win.button("Here", 648, 580, 312, 68, "", { look = "gold" }),
}
