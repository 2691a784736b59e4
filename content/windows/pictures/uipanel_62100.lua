-- For developers: what cameras can do to their picture, figures and glitter in windows, and a row that hops. The
-- workbench opens it.
local win = include "ui/windows.part"
local things = include "ui/things.part"
local ui = win.ui

-- A figure with its buttons: { { "Name", "Words" }, … }. The middle stays free, so that one sees the world.
local function preview(name, y, words, buttons)
    return object(name) {
        win.card("Card", 968, y, 300, 342),
        win.text("Heading", 986, y + 14, 210, 28, words, { color = ui.color.accent, size = 20 }),
        object "Figure" {
            position = { 1118 - 640, 360 - y - 162 },
            active = false,
            TextureWidget { width = 230, height = 230, depth = 2 },
        },
        win.many("Buttons", buttons, function(i, button, label)
            return ui.button(button, win.place(980 + 93 * (i - 1), y + 278, 90, 56, { text = label, size = 20 }))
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
    win.many("Play", {
        { "Blur", "Blur" }, { "Motion", "Motion blur" }, { "Mask", "Mask" }, { "Ripple", "Ripple" }, { "Hit", "Hit flash" },
    }, function(i, name, words) return ui.button(name, win.place(30, 16 + 56 * i, 204, 52, { text = words, size = 22 })) end),
    preview("Shower", 12, "Body, then sword", { { "Next", "Next" }, { "Clear", "Clear" } }),
    preview("Preview", 364, "Faces", { { "Left", "Left" }, { "Right", "Right" }, { "Other", "Other" } }),
    ui.button("Close", win.place(1202, 20, 56, 56, { icon = "close" })),
    win.card("Cut", 12, 368, 240, 246),
    object "Lists" { list("Left", 24, 380, 222), list("Right", 136, 400, 182) },
    object "Row" {
        WaveTween { Height = 16 },
        win.card("Card", 360, 628, 500, 80),
        win.many("tween", { {}, {}, {}, {}, {}, {}, {}, {} }, function(i)
            return win.picture(tostring(i), 372 + 58 * (i - 1), 644, 64, "light", { color = "FFB060" })
        end),
    },
}
