-- Who got what, as a text that scrolls. `height` is that of the part that is seen, and `depth` that of its panel.
local win = include "ui/windows.part"
local ui = win.ui

return function(y, height, depth)
    return win.group("treasurenews", 89, y) {
        object "log" {
            position = { 101, -59 },
            Panel { depth = depth, clips = true, clipSize = { 292, height }, clipSoftness = { 0, 4 } },
            ScrollView {},
            object "label" {
                position = { -146, height / 2 - 3 },
                Label {
                    text = "", fontSize = 20, color = ui.color.text, width = 292, height = 10, pivot = { 0, 1 },
                    alignment = "Left", fit = "GrowHeight", spacing = { 0, 6 }, keepColliderFitted = true,
                },
                DragScroll {},
            },
        },
    }
end
