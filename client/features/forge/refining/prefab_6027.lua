-- The refining page: a piece or its gems become finer, step by step.
local win = include "ui/windows.part"
local ui = win.ui
local things = include "ui/things.part"
local soft, good = ui.color.soft, ui.color.good

local function title(y)
    return object "Title" {
        win.text("Label", 912, y, 324, 30, "", { size = 24, color = ui.color.accent }),
        win.frame("Line", 912, y + 36, 324, 2, "plain", { color = ui.color.line }),
    }
end

local function kind(name, x, isChosen)
    return ui.frame(name, win.place(x, 108, 158, 56, {
        picture = "row", depth = 1, touch = true,
        ui.frame("select", { picture = "row_on", width = 158, height = 56, depth = 2, active = isChosen }),
        ui.text("Label", { text = "", size = 24, width = 146, height = 48, depth = 3, maxLines = 1 }),
    }))
end

return object "jingliang" {
    Panel { depth = 5 },
    object "Mid" {
        win.picture("Light", 506, 66, 400, "light", { color = "FFB34750", depth = 0 }),
        things.slot("EquipItemIcon", { x = 706 - 640, y = 360 - 266, scale = 1.5 }),
        things.slot("NeedGoodIcon", {
            x = 666 - 640, y = 360 - 540, active = false,
            ui.pair("value", { x = 56, align = "Left", width = 120, depth = 8 }),
        }),
    },
    win.frame("Back", 892, 92, 364, 604, "panel", { depth = -1 }),
    object "Right" {
        object "Power" { win.text("Value", 546, 432, 320, 40, "", { align = "Center", color = soft }) },
        kind("btn1", 912, true), kind("btn2", 1078, false),
        object "TotalNG_Desc" {
            title(184),
            win.text("name", 912, 234, 324, 34, "", { size = 24 }),
            win.text("prop", 912, 276, 240, 34, "", { size = 20, color = soft }),
            win.text("addprop", 1136, 276, 100, 34, "", { size = 20, color = good, align = "Right" }),
        },
        things.slot("ExpendItemIcon", { x = 948 - 640, y = 360 - 436, scale = 0.9 }),
        win.picture("yimangji", 1010, 400, 128, "emblem", { active = false }),
        object "Expend" {
            title(342),
            win.pair("value", 996, 400, 90, 72),
            win.text("chenggonglv", 912, 488, 324, 34, "", { color = soft }),
            ui.toggle("Check", {
                x = 912 - 640, y = 360 - 562,
                ui.text("Label", { text = "", x = 40, size = 20, align = "Left", width = 284, height = 52, maxLines = 2 }),
            }),
            ui.button("LevelUp_btn", win.place(912, 608, 324, 68, {
                look = "gold",
                ui.text("name", {
                    text = "", size = 28, color = ui.color.ink, y = 1, width = 300, height = 60, depth = 3, maxLines = 1,
                }),
            })),
        },
    },
}
