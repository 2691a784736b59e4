-- The page where gear is strengthened: the piece in its rings, what a step gains, and what it costs.
local win = include "ui/windows.part"
local ui = win.ui
local things = include "ui/things.part"
local accent, soft, good = ui.color.accent, ui.color.soft, ui.color.good

local function button(name, y, height, look, size)
    return ui.button(name, win.place(912, y, 324, height, {
        look = look,
        ui.text("name", {
            text = "", size = size, color = look == "gold" and ui.color.ink or nil, y = 1, width = 300,
            height = height - 8, depth = 3, maxLines = 1,
        }),
    }))
end

-- What a tip says must be read at once: it lies over all else of the page.
local tip = object "Tip" {
    active = false, Panel { depth = 20 },
    win.card("Back", 536, 232, 340, 388, "tooltip"),
    win.text("Title", 560, 248, 292, 36, "", { size = 24, align = "Center" }),
    object "Content" {
        position = { 560 - 640, 360 - 296 },
        Label {
            fontSize = 20, color = ui.color.text, width = 292, height = 304, fit = "Shrink", alignment = "Left",
            pivot = { 0, 1 }, spacing = { 0, 4 }, depth = 6,
        },
    },
}

return object "StrengPage" {
    Panel { depth = 5 },
    object "Comtent" {
        object "Mid" {
            win.picture("Light", 506, 66, 400, "light", { color = "FFB34750", depth = 0 }),
            things.slot("StrengItemIcon", { x = 706 - 640, y = 360 - 266, scale = 1.5, touch = false }),
            win.text("StaticNextLevel", 546, 424, 180, 48, "", {
                align = "Right", color = soft,
                ui.text("Label", { text = "", x = 16, align = "Left", width = 80, height = 48, size = 32, color = good }),
            }),
            win.text("MaxLevelTip", 546, 424, 320, 48, "", { align = "Center", color = accent }),
            object "SliderObj" {
                ui.bar("Sliderbar", win.place(546, 488, 320, 18, {
                    ui.pair("Label", { y = -28, width = 320 }),
                })),
            },
            win.text("StaticTip", 546, 548, 320, 60, "", { size = 20, align = "Center", color = ui.color.faint, maxLines = 2 }),
            object "strengthen" { win.button("Btn", 606, 632, 200, 64, "", { size = 22 }), tip },
        },
        win.frame("Back", 892, 92, 364, 604, "panel", { depth = -1 }),
        object "Up" {
            win.heading("Title", 912, 108, 324, ""),
            win.text("AttrValue", 912, 156, 250, 32, "", {
                active = false,
                ui.text("NextAttr", { text = "", x = 324, align = "Right", width = 100, height = 32, color = good }),
            }),
            win.group("Grid", 912, 172) { Grid { limit = 1, cellWidth = 324, cellHeight = 36 } },
            object "Attack" { win.text("Label", 912, 272, 324, 32, "", { color = soft }) },
        },
        object "Down" {
            win.heading("Title", 912, 322, 324, ""),
            object "CostItem" {
                object "Item" {
                    things.slot("ItemIcon", { x = 952 - 640, y = 360 - 414, touch = false }),
                    win.pair("ItemCostLab", 1008, 374, 228, 80),
                },
            },
            button("OneKeyHandleBtn", 536, 60, "dark", 24), button("HandleBtn", 608, 68, "gold", 28),
        },
    },
    object "EffestRoot" {
        win.group("Root", 706, 266) { Widget { width = 2, height = 2 } },
        win.group("EffestStartPoint", 706, 266) { win.group("EffestEndPoint", 706, 497) {} },
    },
}
