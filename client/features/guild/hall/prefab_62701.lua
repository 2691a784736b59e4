-- What the guild does together. Code copies the card for each activity, and places the copies 318 apart. Three have room;
-- more can be dragged into view.
local win = include "ui/windows.part"
local ui = win.ui
local soft, accent = ui.color.soft, ui.color.accent

local width, height, lower = 300, 508, 87 -- of a card, and how far its middle lies below the place that code gives it

-- The place of a part that begins so far below the card's upper edge.
local function at(y, size, settings)
    settings.y, settings.height, settings.width = height / 2 - y - size / 2, size, settings.width or width - 40
    return settings
end

-- The cards begin at its left edge, and the fourth looks out at the right.
local view = { width = 992, height = height + 24 }

local function line(name, y, size, settings)
    settings.text = ""
    return ui.text(name, at(y, size, settings))
end

return object "GuildActivity" {
    position = { 92, 0 },
    Panel {
        depth = 5, clips = true, clipSize = { view.width, view.height },
        clipCenter = { view.width / 2 - 318 - width / 2, 53 - lower },
    },
    ScrollView { axis = "Horizontal", dragsOnlyWhenNeeded = true },
    object "item" {
        active = false,
        BoxCollider { center = { 0, -lower, 0 }, size = { width, height, 0 } },
        DragScroll {},
        ui.frame("itembg", {
            picture = "panel", width = width, height = height, y = -lower, depth = 1,
            object "name-bg" { line("name", 10, 40, { size = 26, color = accent, maxLines = 1 }) },
            object "pic" {
                position = { 0, height / 2 - 56 - 90 },
                Sprite { atlas = "uiatlas/uiatlas_62780", picture = "", width = 286, height = 180, depth = 2 },
            },
            line("rewardTitle", 250, 28, { size = 20, color = soft }),
            line("rewardLabel", 278, 68, { maxLines = 2 }),
            object "label" {
                line("openTipTitle", 372, 28, { size = 20, color = soft }),
                line("openTipLabel", 400, 68, { maxLines = 2 }),
            },
            ui.button("enter-btn", at(378, 68, {
                look = "gold", depth = 3,
                ui.text("Label", { text = "", size = 28, color = ui.color.ink, width = 220, height = 60, y = 1, depth = 5, maxLines = 1 }),
                ui.text("lefttime", { text = "", size = 24, width = 240, height = 36, y = -60, depth = 5, maxLines = 1 }),
            })),
        }),
        ui.picture("wait", { picture = "clock", width = 72, y = -222, depth = 4, color = "FFFFFFB0" }),
    },
}
