-- Nothing but black.
local win = include "ui/windows.part"

return object "StoryFade" {
    win.ui.panel "fade",
    win.frame("Black", -309, -120, 1898, 960, "plain", {
        color = "000000", touch = true, AlphaTween { from = 1, to = 0, enabled = false },
    }),
}
