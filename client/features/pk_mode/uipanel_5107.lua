-- Whom the player attacks: a menu below the button beside his picture. It takes the taps that miss it, and closes.
local win = include "ui/windows.part"
local ui = win.ui
win.hang "TopLeft"

local left, top, width, row, title = 316, 92, 480, 80, 48
local middle = left + width / 2

return object "PkModeUI" {
    ui.panel "menus",
    object "NullSprite" { Widget { width = 3796, height = 1920, depth = -9, keepColliderFitted = true } },
    object "Background" {
        win.card("Back", left, top, width, title + 4 * row + 24),
        win.text("Title", left + 24, top + 14, width - 48, title - 8, "", { color = ui.color.accent }),
        win.group("Grid", middle, top + title + 12 + row / 2) { Grid { limit = 1, cellWidth = width - 24, cellHeight = row } },
    },
    object "PkItem" {
        Widget { width = width - 24, height = row - 8, depth = 1, keepColliderFitted = true },
        ui.frame("Bg_normal", { picture = "row", width = width - 24, height = row - 8, depth = 1 }),
        ui.frame("Bg_select", { picture = "row_on", width = width - 24, height = row - 8, depth = 2 }),
        ui.picture("Icon", { picture = "", width = 44, x = 40 - (width - 24) / 2, depth = 3 }),
        ui.text("PkName", {
            text = "", size = 24, align = "Left", x = 76 - (width - 24) / 2, y = 16, width = 360, height = 32, depth = 3,
        }),
        ui.text("Content", {
            text = "", size = 20, align = "Left", x = 76 - (width - 24) / 2, y = -16, width = 368, height = 28, depth = 3,
            color = ui.color.soft,
        }),
    },
}
