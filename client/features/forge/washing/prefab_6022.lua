-- The washing page: the four slots of a piece, and what a wash costs.
local win = include "ui/windows.part"
local ui = win.ui
local things = include "ui/things.part"
local soft = ui.color.soft

local slot = win.group("Property", 1074, 188) {
    win.text("desc", 912, 158, 210, 30, "", { size = 20 }),
    win.text("Value", 912, 188, 226, 30, "", { size = 20 }),
    ui.toggle("Check", {
        x = 1136 - 1074, ui.text("Lock", { text = "", x = 38, size = 20, align = "Left", color = soft, width = 62, height = 30 }),
    }),
    ui.button("Openbtn", win.place(1140, 160, 96, 56, {
        ui.text("Label", { text = "", size = 20, width = 84, height = 48, y = 1, depth = 3, maxLines = 1 }),
    })),
}

return object "WashRefine" {
    Panel { depth = 5 },
    object "Mid" {
        win.picture("Light", 506, 66, 400, "light", { color = "FFB34750", depth = 0 }),
        things.slot("EquipItemIcon", { x = 706 - 640, y = 360 - 266, scale = 1.5 }),
    },
    win.frame("Back", 892, 92, 364, 604, "panel", { depth = -1 }),
    object "Right" {
        object "Power" { win.text("Value", 546, 432, 320, 40, "", { align = "Center", color = soft }) },
        object "TotalNG_Desc" {
            object "Title" {
                win.text("Label", 912, 108, 324, 30, "", { size = 24, color = ui.color.accent }),
                win.frame("Line", 912, 144, 324, 2, "plain", { color = ui.color.line }),
            },
            slot,
            win.group("PropGrid", 1074, 188) { Grid { limit = 1, cellWidth = 324, cellHeight = 64 } },
            ui.button("LevelUp_btn", win.place(912, 608, 324, 68, {
                look = "gold",
                ui.text("name", {
                    text = "", size = 28, color = ui.color.ink, y = 1, width = 300, height = 60, depth = 3, maxLines = 1,
                }),
            })),
        },
        things.slot("ExpendItemIcon", { x = 948 - 640, y = 360 - 504, scale = 0.9 }),
        object "Expend" {
            object "Title" {
                win.text("Label", 912, 418, 324, 30, "", { size = 24, color = ui.color.accent }),
                win.frame("Line", 912, 454, 324, 2, "plain", { color = ui.color.line }),
            },
            win.pair("value", 996, 468, 90, 72),
            win.text("Tip", 1090, 470, 146, 32, "", {
                size = 20, color = soft, ui.text("Value", { text = "", y = -32, align = "Left", width = 146, height = 32 }),
            }),
            ui.toggle("Check", {
                x = 912 - 640, y = 360 - 572,
                ui.text("Label", { text = "", x = 40, size = 20, align = "Left", width = 284, height = 52, maxLines = 2 }),
            }),
        },
    },
    object "EffestRoot" { win.group("Root", 706, 266) { Widget { width = 2, height = 2 } } },
}
