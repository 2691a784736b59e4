-- For developers: opens every window, and tries out what all windows share. Until there is a login, the client starts
-- here.
local ui = include "ui/parts.part"

-- What can be tried, by the name that the script knows.
local tries = {
    { "Box", "Message box" }, { "Count", "It answers by itself" }, { "Notice", "Notice" }, { "Closing", "It closes by itself" },
    { "Alert", "Three answers" }, { "Number", "Number box" }, { "Wait", "Wait ring" }, { "Loading", "Loading screen" },
    { "RaiseTitle", "Raise dot 71" }, { "DropTitle", "Release it" }, { "RaiseBank", "Raise dot 72" }, { "Player", "Player menu" },
    { "QuickBuy", "Quick purchase" },
}

local function try(i, name, words)
    local column, row = (i - 1) % 2, math.floor((i - 1) / 2)
    return ui.button(name, {
        x = -152 + 304 * column, y = 168 - 76 * row, width = 288, height = 64,
        ui.text("Label", { text = words, size = 22, width = 264, height = 40, depth = 4, maxLines = 1 }),
    })
end

local buttons = {}
for i, entry in ipairs(tries) do buttons[i] = try(i, entry[1], entry[2]) end

-- A button on the main screen with its red dot.
local function dotted(name, words, x)
    return object(name) {
        position = { x, 262 },
        ui.text("Label", { text = words, size = 22, color = ui.color.soft, depth = 4 }),
        ui.picture("Dot", { picture = "radio_mark", width = 32, color = "FF5A3C", x = 66, y = 12, depth = 5 }),
    }
end

return object "Workbench" {
    ui.panel "windows",
    ui.picture("Ground", { picture = "plain", width = 3000, height = 2000, color = ui.color.ground, depth = -2, touch = true }),
    ui.text("Title", { text = "Workbench", size = 30, color = ui.color.accent, x = -616, y = 318, align = "Left", depth = 4 }),
    ui.button("Close", { icon = "close", width = 60, height = 56, x = 586, y = 320 }),
    ui.scroll("Windows", {
        x = -312, y = -26, width = 608, height = 612,
        object "Grid" {
            position = { 0, 264 },
            Grid { cellWidth = 560, cellHeight = 72, limit = 1 },
        },
    }),
    object "Row" {
        active = false,
        Sprite { atlas = ui.atlas, picture = "row", kind = "Sliced", width = 552, height = 64, depth = 2, keepColliderFitted = true },
        Button { pressedPicture = "row_on", pressedColor = "FFFFFF" },
        DragScroll {},
        ui.text("Number", { text = "", size = 22, color = ui.color.soft, x = -252, width = 90, height = 32, align = "Left", depth = 4 }),
        ui.text("Name", { text = "", size = 22, x = -150, width = 390, height = 32, align = "Left", depth = 4 }),
    },
    object "Try" {
        position = { 316, -20 },
        unpack(buttons),
    },
    object "Dots" {
        position = { 316, 0 },
        dotted("System", "System", -200), dotted("Character", "Character", 0), dotted("Titles", "Titles", 200),
    },
    object "Player" {
        position = { 100, 60 },
        Panel { depth = 30 },
        XBtnListUI {},
        object "listbg" {
            scale = { 1.4, 1.4, 1 },
            object "Sprite" {
                Sprite { atlas = ui.atlas, picture = "tooltip", kind = "Sliced", width = 141, height = 100, depth = 1, pivot = { 0.5, 1 } },
            },
        },
        object "list-item" {
            active = false,
            Sprite { atlas = ui.atlas, picture = "row", kind = "Sliced", width = 129, height = 38, depth = 2, keepColliderFitted = true },
            ui.text("Label", { text = "", size = 17, width = 120, height = 28, depth = 3, maxLines = 1 }),
        },
    },
}
