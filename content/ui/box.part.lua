-- Boxes that ask the player something: a ground over everything, a frame, a title, and a way out. `ui.box` takes what
-- stands in the frame, and perhaps another `order` than that of boxes; `ui.question` is the usual one, which one, two or
-- three sentences fill.
local ui = include "ui/parts.part"

local function caption(width, words, color)
    return ui.text("Label", {
        text = words or "", size = 24, width = width - 24, height = 48, y = 1, depth = 13, maxLines = 1, color = color,
    })
end

-- A button with its caption: `look` is "gold" for what is asked, "dark" for the way back.
function ui.answer(name, x, y, look, words)
    return ui.button(name, {
        x = x, y = y, width = 240, height = 68, look = look, depth = 12,
        caption(240, words, look == "gold" and ui.color.ink or nil),
    })
end

function ui.box(name, settings)
    local width, height = settings.width or 560, settings.height or 360
    return object(name) {
        ui.panel(settings.order or "boxes"),
        ui.shade("ground", 0),
        object "panel" {
            ui.frame("frame", { picture = "window", width = width + 28, height = height + 28, depth = 1, touch = true }),
            object "title" {
                position = { 0, height / 2 - 44 },
                ui.text("Label", {
                    text = "", size = 30, color = ui.color.accent, width = width - 170, height = 44, depth = 11, maxLines = 1,
                }),
            },
            ui.button("close-btn", {
                icon = "close", x = width / 2 - 40, y = height / 2 - 40, width = 60, height = 56, depth = 12,
            }),
            unpack(settings),
        },
    }
end

-- A line of what a thing is worth.
local function worth(name)
    return object(name) {
        ui.text("Label", { text = "", size = 20, align = "Left", x = -118, width = 236, height = 28, depth = 11 }),
    }
end

-- The class of these boxes always looks for a button to cancel, also where nobody shall see one.
local function unseen(name)
    return object(name) {
        Button {},
        ui.text("Label", { text = "", color = "FFFFFF00" }),
    }
end

-- With `single`, one button in the middle.
function ui.question(name, settings)
    return ui.box(name, {
        ui.text("tipslab", { text = "", size = 24, width = 496, height = 110, y = 54, depth = 11, maxLines = 0 }),
        object "checkpanel" {
            position = { 0, -58 },
            object "checkboxbg" {
                position = { -190, 0 },
                Widget { width = 380, height = 56, depth = 11, pivot = { 0, 0.5 }, keepColliderFitted = true },
                Toggle { mark = ref "Mark" },
                ui.picture("Box", { picture = "check_box", width = 32, x = 16, depth = 11 }),
                ui.picture("Mark", { picture = "check_mark", width = 32, x = 16, depth = 12 }),
            },
            object "canceltipstext" {
                position = { -146, 0 },
                ui.text("Label", { text = "", size = 20, align = "Left", width = 330, height = 28, depth = 11, color = ui.color.soft }),
            },
        },
        object "recalaimDesc" {
            position = { -124, 4 },
            Grid { cellWidth = 248, cellHeight = 28, limit = 2 },
            worth "ExpLab", worth "PointLab", worth "MoneyReclLab", worth "VipTip",
        },
        settings.single and unseen "cancelbtn" or ui.answer("cancelbtn", -128, -120, "dark"),
        ui.answer("confirmbtn", settings.single and 0 or 128, -120, "gold"),
    })
end

return ui
