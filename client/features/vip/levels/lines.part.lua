-- The lines that tell what a VIP level brings, in a list that scrolls. Code puts the first one so far to the left of the
-- list's point and above it.
local win = include "ui/windows.part"
local ui = win.ui

return function(x, y, width, height, left, above)
    local pointX, pointY = x + left, y + 22 + above
    return win.group("desc", pointX, pointY) {
        Panel {
            depth = 10, clips = true, clipSize = { width, height }, clipSoftness = { 0, 4 },
            clipCenter = { x + width / 2 - pointX, pointY - y - height / 2 },
        },
        ScrollView {},
        object "label" {
            active = false,
            ui.picture("Star", { picture = "star", width = 20, x = 10, color = ui.color.accent }),
            ui.text("Text", { text = "", x = 32, width = width - 40, height = 32, align = "Left", maxLines = 1 }),
            Widget { width = width, height = 38, depth = 0, pivot = { 0, 0.5 }, keepColliderFitted = true }, DragScroll {},
        },
    }
end
