-- Boxes that the settings' own pages have no room for. It lies over them, beside their buttons.
local win = include "ui/windows.part"
local ui = win.ui

local left, width, step = 208, 1048, 80

-- The script names it and tells what it does.
local function box(i)
    local edge = 24 - width / 2
    return ui.frame("Box" .. i, win.place(left, 92 + step * (i - 1), width, step - 8, {
        picture = "row", depth = 2, touch = true,
        ui.picture("Frame", { picture = "check_box", width = 36, x = edge + 12, depth = 3 }),
        ui.picture("Mark", { picture = "check_mark", width = 36, x = edge + 12, depth = 4 }),
        ui.text("Name", { text = "", size = 22, x = edge + 48, align = "Left", width = 340, height = 32 }),
        ui.text("Words", {
            text = "", size = 20, color = ui.color.soft, x = edge + 400, align = "Left", width = width - 448, height = 30,
        }),
    }))
end

return object "MoreSettings" {
    ui.panel "windows",
    box(1), box(2), box(3), box(4), box(5), box(6),
}
