-- While a story plays: bars above and below the picture, and the way out of it. What lies between takes all taps, or the
-- player would walk away.
local win = include "ui/windows.part"
local ui = win.ui

local function bar(side, y)
    win.hang(side)
    return object(side) {
        ScreenAnchor { side = side },
        win.frame("Bar", -309, y, 1898, 64, "plain", { color = "0C080A" }),
        win.those { side == "Top" and win.button("Skip", 1096, 4, 160, 56, "") },
    }
end

return object "StorySkip" {
    ui.panel "story",
    object "Ground" { Widget { width = 1898, height = 960, depth = -6, keepColliderFitted = true } },
    bar("Top", 0),
    bar("Bottom", 656),
}
