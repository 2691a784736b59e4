-- The suits' page: a piece, what its suit gives, and what a forge costs.
local win = include "ui/windows.part"
local ui = win.ui
local things = include "ui/things.part"
local accent, soft = ui.color.accent, ui.color.soft

local function button(name, label, y, height, look, size)
    return ui.button(name, win.place(912, y, 324, height, {
        look = look,
        ui.text(label, {
            text = "", size = size, color = look == "gold" and ui.color.ink or nil, y = 1, width = 300,
            height = height - 8, depth = 3, maxLines = 1,
        }),
        name == "ChangeBtn" and ui.picture("flag", {
            picture = "radio_mark", width = 30, x = 152, y = 22, depth = 4, color = "FF5A3C", active = false,
        }) or nil,
    }))
end

-- A thing with its number beside it, since both what he has and what he needs stand there.
local function cost(name, x, y)
    return win.group(name, x, y) {
        Widget { width = 80, height = 80, depth = 2, keepColliderFitted = true },
        ui.frame("GOODS", { picture = "slot", width = 80, depth = 2 }),
        ui.frame("ItemBG", { picture = "QualityBack0", width = 80, depth = 3, active = false }),
        object "imageSprite" { scale = 0.86, active = false, Sprite { width = 80, height = 80, depth = 4 } },
        ui.frame("wupinkuang", { picture = "itembg_gray", width = 80, depth = 5 }),
        ui.pair("countLab", { x = 46, align = "Left", width = 76, depth = 8 }),
    }
end

-- The player in the suit's light.
local preview = object "ShowEffectPanel" {
    active = false, Panel { depth = 30 },
    win.shade("Ground", -4),
    win.group("Bg", 706, 386) {
        TextureWidget { width = 460, height = 580, depth = -2 },
        win.text("Label", 496, 632, 420, 32, "", { size = 20, color = soft, align = "Center" }),
    },
    win.frame("Frame", 468, 88, 476, 596, "window", { depth = -1 }),
    win.text("SuitName", 500, 112, 350, 44, "", { size = 26, color = accent }),
    -- The camera leaves much room around him; larger than its place, he fills it. Wings fade out before its frame.
    win.group("Texture", 706, 420) {
        Panel { depth = 31, clips = true, clipSize = { 440, 780 }, clipSoftness = { 30, 1 } },
        TextureWidget { width = 740, height = 780, depth = 1 },
    },
    win.group("RoleModelDrag", 706, 396) { Widget { width = 440, height = 460, depth = 2, keepColliderFitted = true } },
    win.sign("CloseBtn", 864, 108, "close"),
}

return object "SuitPage" {
    Panel { depth = 5 },
    object "TipAndIcon" {
        win.picture("Light", 506, 66, 400, "light", { color = "FFB34750", depth = 0 }),
        things.slot("Good", { x = 706 - 640, y = 360 - 266, scale = 1.5 }),
        win.group("Effect", 706, 266) { Widget { width = 2, height = 2 } },
        win.text("StaticTip", 546, 520, 320, 90, "", {
            size = 20, align = "Center", color = ui.color.faint, maxLines = 3,
        }),
    },
    object "GradeObj" { win.text("Value", 536, 432, 340, 40, "", { size = 24, align = "Center", color = accent }) },
    win.sign("ShowEffectBtn", 676, 632, "person"),
    win.frame("Back", 892, 92, 364, 604, "panel", { depth = -1 }),
    object "PropertyView" {
        win.heading("Title", 912, 108, 324, ""),
        win.group("Grid", 912, 172) { Grid { limit = 1, cellWidth = 324, cellHeight = 34 } },
        win.group("AttrValue", 912, 172) {
            win.text("Name", 940, 156, 300, 32, "", { size = 20, color = soft }),
            win.picture("Sprite", 910, 160, 24, "star", { color = accent }),
        },
    },
    object "CostView" {
        win.heading("Title", 912, 346, 324, ""),
        win.group("Grid", 952, 432) { Grid { limit = 2, cellWidth = 162, cellHeight = 90 } },
        cost("CostGoodItem", 952, 432),
    },
    button("ChangeBtn", "Label", 536, 60, "dark", 24), button("ForgeBtn", "name", 608, 68, "gold", 28),
    preview,
}
