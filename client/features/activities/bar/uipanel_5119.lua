-- What goes on in the game and what it offers, in two rows of five; below them the way out of dungeons.
--
-- Whoever adds something puts in a row here: its number is one more than its tagActivity, which also gives its name
-- (XActivityUI.cpp). Then its window, its picture, and whether it can have a red dot (ActivityUI.script.lua).
local buttons = {
    { 5, 5125, "title_shangc" },
    { 9, 5135, "title_mjxb", true },
    { 6, 62360, "gift", true },
    { 3, 62800, "clock" },
    { 12, 62801, "shield" },
    { 22, 62880, "festival", true },
}

local win = include "ui/windows.part"
local ui = win.ui
win.hang "TopRight"

-- The last child is named after the window.
local function button(i, number, window, picture, dot)
    local column, row = (i - 1) % 5, math.floor((i - 1) / 5)
    return win.round("grid" .. number, 1203 - 76 * column, 12 + 84 * row, 58, picture, {
        word = "", dot = dot, object(tostring(window)) {},
    })
end

-- All buttons hang below the arrow, which folds them up.
local arrow = win.place(856, 18, 46, 46)
local function fromArrow(parts)
    parts.position = { -arrow.x, -arrow.y }
    return object "btnlist"(parts)
end

return object "ActivityUI" {
    ui.panel "main",
    object "activity" {
        win.round("arrow", 856, 18, 46, "arrow_right", {
            BoxCollider { size = { 60, 60, 0 } },
            ui.picture("flag", { picture = "radio_mark", width = 32, x = 16, y = 16, depth = 6, color = "FF5A3C", active = false }),
            fromArrow { win.plate("Back", 886, 6, 390, 90), win.many("detail", buttons, button) },
        }),
    },
    object "fuben" {
        ui.button("Leave", win.place(1108, 182, 156, 56, {
            ui.picture("Icon", { picture = "motion", width = 28, x = -50, depth = 3, color = ui.color.text }),
            ui.text("Label", { text = "", size = 22, x = 16, width = 104, height = 40, depth = 3, maxLines = 1 }),
            ui.picture("arrow", {
                picture = "arrow_right", width = 40, x = -104, depth = 3, color = ui.color.accent, active = false,
                PositionTween { from = { -114, 0, 0 }, to = { -98, 0, 0 }, duration = 0.4, style = "PingPong" },
            }),
        })),
        object "countdown" {
            active = false,
            win.plate("Back", 1136, 240, 100, 28),
            win.text("countdown", 1136, 240, 100, 28, "", { align = "Center", color = ui.color.accent }),
        },
    },
}
