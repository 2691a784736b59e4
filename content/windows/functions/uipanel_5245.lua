-- All that the game offers and that has no place of its own on the screen. A feature joins by a row here, with its
-- window, the text of its name, and its picture; twelve have room. They stand where the skills are. With `true`, one can
-- have a red dot (Functions.script.lua).
local functions = {
    { 5102, 623000, "person", true },
    { 5259, 619001, "gear" },
    { 61720, 619002, "staff", true },
    { 5028, 625000, "strengthen", true },
    { 5075, 627000, "Title_Guild", true },
    { 5083, 629000, "title_vip", true },
}

local win = include "ui/windows.part"
local ui = win.ui
win.hang "BottomRight"

-- The script opens the window that a button is named after, and writes the text that its word numbers.
local columns = 4
local function button(i, window, text, picture, dot)
    local column, row = (i - 1) % columns, math.floor((i - 1) / columns)
    return win.round(tostring(window), 945 + 84 * column, 454 + 86 * row, 58, picture, {
        word = tostring(text), dot = dot,
    })
end

return object "Functions" {
    ui.panel "menus", -- the list lies over the skills while they leave
    win.round("Menu", 1204, 376, 64, "list", {
        dot = true,
        ui.picture("more", { picture = "radio_mark", width = 32, x = 22, y = 22, depth = 6, color = "FF5A3C" }),
    }),
    object "List" {
        active = false,
        win.frame("Back", 926, 446, 348, 10 + 86 * math.ceil(#functions / columns), "field", {
            color = ui.color.plate, touch = true,
        }),
        win.many("Buttons", functions, button),
    },
}
