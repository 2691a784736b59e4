-- A menu of all windows with gifts, in the place of the functions. The script fills as many rows as there are, from the
-- bottom on, and makes the ground as high.
local win = include "ui/windows.part"
local ui = win.ui
win.hang "BottomRight"

local width, step = 332, 72
local rows = {}
for i = 1, 5 do
    rows[i] = win.frame("Row" .. i, 934, 706 - step * i, width, 64, "row", {
        touch = true, active = false, depth = 1,
        ui.picture("Icon", { picture = "gift", width = 44, x = 36 - width / 2, depth = 2 }),
        ui.text("Label", {
            text = "", size = 24, x = 72 - width / 2, align = "Left", width = width - 120, height = 40, maxLines = 1,
        }),
        ui.picture("flag", { picture = "radio_mark", width = 32, x = width / 2 - 28, depth = 3, color = "FF5A3C" }),
    })
end

return object "Gifts" {
    ui.panel "menus",
    -- A tap there closes it.
    object "Outside" { Widget { width = 4000, height = 2000, depth = -2, keepColliderFitted = true } },
    object "Menu" {
        ScreenAnchor { side = "BottomRight" },
        win.frame("Back", 926, 714, 348, 1, "field", { pivot = { 0.5, 0 }, touch = true }),
        win.text("Title", 946, 450, 308, 36, "", { size = 24, color = ui.color.accent }),
        object "Rows"(rows),
    },
}
