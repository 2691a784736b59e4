-- The player has fallen. He stays in view above the two ways to get up.
local win = include "ui/windows.part"
local ui = win.ui

-- Code takes the pictures from the atlas of heads, in their own size.
local function head(name, x, y, behind)
    return win.group(name, x, y) {
        win.picture("bg", x - 58, y - 58, 116, "light", { depth = 2, color = "F0402E90", active = behind }),
        ui.picture("headIcon", { picture = "", width = 96, depth = 3 }),
    }
end

-- A number with what it counts on its left, and perhaps signs between them.
local function amount(name, x, y, ...)
    local gap = select("#", ...) > 0 and 44 or 10
    local parts = { size = 24, ui.text("label", { text = "", size = 20, color = ui.color.soft, align = "Right", x = -gap }), ... }
    return win.text(name, x, y, 88, 34, "", parts)
end
local function sign(name, picture) return ui.picture(name, { picture = picture, width = 32, x = -22, depth = 6 }) end

local function choice(name, x, look)
    return win.group(name, x + 168, 640) {
        Widget { width = 336, height = 68, depth = 2, keepColliderFitted = true },
        Button {
            target = ref "Background", normalPicture = look, pressedPicture = look .. "_pressed", pressedColor = "FFFFFF",
            disabledPicture = "button3_gray", disabledColor = "FFFFFF", pressedScale = 0.97,
        },
        ReadableLetters { ground = ref "Background" },
        ui.frame("Background", { picture = look, width = 336, height = 68, depth = 2 }),
        ui.text(name .. "_label", {
            text = "", size = 24, width = 312, height = 60, depth = 3, maxLines = 1,
        }),
    }
end

return object "ReliveUI" {
    ui.panel "revival",
    win.frame("Shade", -309, -120, 1898, 960, "plain", { color = "140F1070", depth = -6, touch = true }),
    win.frame("Frame", 240, 368, 800, 334, "window", { depth = -5 }),
    win.text("Title", 400, 410, 480, 44, "", { size = 30, align = "Center", color = ui.color.accent }),
    head("Enemy", 336, 482, false),
    head("Player", 944, 482),
    object "revivepanel" {
        win.text("deadtips", 400, 456, 480, 32, "", { align = "Center", markup = false }),
        win.text("countdown", 400, 488, 480, 46, "", { size = 36, align = "Center" }),
        win.text("revivetips", 400, 530, 480, 28, "", { size = 20, align = "Center", color = ui.color.soft }),
    },
    amount("relivecount", 506, 566),
    amount("revivecost", 868, 566, sign("goldicon", "masonry_icon"), sign("itemicon", "")),
    choice("anniuhong", 288, "button_dark"),
    choice("anniulv", 656, "button_gold"),
}
