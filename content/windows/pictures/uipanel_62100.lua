-- For developers: what cameras can do to their picture, figures and glitter in windows, and a row that hops. The
-- workbench opens it.
local win = include "ui/windows.part"
local things = include "ui/things.part"
local ui = win.ui

-- A figure with its buttons: { { "Name", "Words" }, … }.
local function preview(name, x, words, buttons)
    return object(name) {
        win.card("Card", x, 12, 500, 516),
        win.text("Heading", x + 20, 28, 380, 32, words, { color = ui.color.accent }),
        object "Figure" {
            position = { x + 250 - 640, 360 - 260 },
            active = false,
            TextureWidget { width = 376, height = 376, depth = 2 },
        },
        win.many("Buttons", buttons, function(i, button, label)
            return ui.button(button, win.place(x + 18 + 156 * (i - 1), 456, 152, 56, { text = label, size = 20 }))
        end),
    }
end

-- Slots that begin and end within a list, so that one sees where it cuts their glitter off.
local function list(name, x, y, height)
    local slots = { bar = false }
    for i = 1, 4 do slots[i] = things.slot(tostring(i), { y = 150 - 92 * i }) end
    return ui.scroll(name, win.place(x, y, 104, height, slots))
end

return object "Pictures" {
    ui.panel "windows",
    win.card("Card", 12, 12, 240, 350),
    win.text("Title", 32, 28, 200, 36, "Pictures", { size = 30, color = ui.color.accent }),
    win.many("Play", { { "Blur", "Blur" }, { "Motion", "Motion blur" }, { "Mask", "Mask" }, { "Ripple", "Ripple" } },
        function(i, name, words)
            return ui.button(name, win.place(30, 8 + 68 * i, 204, 60, { text = words, size = 22 }))
        end),
    preview("Shower", 258, "Character, then weapon", { { "Next", "Next piece" }, { "Clear", "Clear" } }),
    preview("Preview", 764, "Faces", { { "Left", "Left" }, { "Right", "Right" }, { "Other", "Another" } }),
    ui.button("Close", win.place(1192, 24, 56, 56, { icon = "close" })),
    win.card("Cut", 12, 368, 240, 246),
    object "Lists" { list("Left", 24, 380, 222), list("Right", 136, 400, 182) },
    object "Row" {
        WaveTween { Height = 16 },
        win.card("Card", 258, 534, 500, 80),
        win.many("tween", { {}, {}, {}, {}, {}, {}, {}, {} }, function(i)
            return win.picture(tostring(i), 270 + 58 * (i - 1), 550, 64, "light", { color = "FFB060" })
        end),
    },
}
