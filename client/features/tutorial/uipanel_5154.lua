-- The tutorial points at a button: the screen is dark but for that, which stands in front of the dark (order 30). What a
-- step shows, and where, its row of the table Guide tells.
local win = include "ui/windows.part"
local ui = win.ui

-- In front of the button.
local function front(order) return Panel { block = true, useSortingOrder = true, sortingOrder = ui.order.target + order } end

return object "GuideUI" {
    ui.panel "tutorial",
    ui.picture("sprite", { picture = "plain", width = 3000, height = 2000, color = "140C0AFF", alpha = 0.5, touch = true }),
    object "click" {
        front(1),
        object "Texture" {
            TextureWidget { width = 320, height = 360, depth = 1 },
        },
        object "Sprite" { Sprite { width = 200, height = 200, depth = 2, alpha = 0.01, keepColliderFitted = true } },
    },
    object "arrow" {
        front(2),
        object "hand" { -- its tip
            ui.picture("Picture", {
                picture = "hand", width = 72, x = 26, y = -30, depth = 3,
                PositionTween { from = { 34, -42, 0 }, to = { 22, -26, 0 }, duration = 0.4, style = "PingPong" },
            }),
        },
    },
    object "panel" {
        front(2),
        object "contentBg" {
            object "bg" { ui.frame("Frame", { picture = "panel", width = 420, height = 132, depth = 0 }) },
            object "content" {
                Label {
                    text = "", fontSize = 24, color = ui.color.text, width = 372, height = 104, depth = 2, fit = "Shrink",
                    alignment = "Left", spacing = { 0, 6 },
                },
            },
        },
        win.button("skipBtn", 24, 392, 140, 56, "", {}),
    },
}
