-- The player's rank and the next one, and below them what it takes to rise.
local win = include "ui/windows.part"
local ui = win.ui
local soft, accent, good = ui.color.soft, ui.color.accent, ui.color.good

local left, width, gap = 790, 466, 16
local half = (width - gap) / 2

-- A rank with its sign. What it adds hangs below the list of that name, beside it.
local function rank(name, x)
    return object(name) {
        win.frame("Back", x, 128, half, 276, "panel", { depth = -1 }),
        win.text("Label", x + 12, 140, half - 24, 32, "", { align = "Center", size = 24, color = accent }),
        win.picture("Light", x + half / 2 - 80, 142, 160, "light", { color = "FFB34760", depth = 0 }),
        object "Sprite" {
            position = { x + half / 2 - 640, 360 - 222 },
            Sprite { atlas = "uiatlas/uiatlas_61900", width = 76, height = 44, depth = 2 },
        },
    }
end

local function bonuses(name, x)
    local line = 29
    local height = 5 * line
    return win.group(name, x + half / 2, 254 + height / 2) {
        Panel { depth = 8, clips = true, clipSize = { half - 16, height } },
        ScrollView {},
        win.group("Grid", x + half / 2, 254 + line / 2) { Grid { limit = 1, cellHeight = line } },
    }
end

local function row(name, color)
    return object(name) {
        active = false,
        ui.text("desc", { text = "", size = 20, color = soft, align = "Left", x = 12 - half / 2, width = 150, height = 30 }),
        ui.text("value", { text = "", color = color, align = "Right", x = half / 2 - 14, width = 70, height = 30 }),
    }
end

-- A thing that it costs.
local function cost(name, x, y)
    return win.group(name, x + half / 2, y + 40) {
        Widget { width = half, height = 80, depth = 1, keepColliderFitted = true },
        win.frame("Slot", x, y, 80, 80, "slot", { depth = 1 }),
        win.frame("qulity", x, y, 80, 80, "QualityBack0", { depth = 2 }),
        object "item" {
            position = { 40 - half / 2, 0 }, scale = 0.86, Sprite { width = 80, height = 80, depth = 3 },
        },
        win.text("name", x + 90, y, half - 90, 48, "", { size = 20, maxLines = 2 }),
        win.pair("count", x + 90, y + 50, half - 90, 30),
    }
end

local right = left + half + gap
return object "Touxian" {
    object "top" {
        win.text("Label", left, 92, width, 28, "", { size = 20, color = soft }),
        rank("now", left), rank("next", right),
        object "dingji" {
            active = false,
            win.frame("Back", right, 128, half, 276, "panel", { depth = -1 }),
            win.picture("Crown", right + half / 2 - 36, 176, 72, "crown"),
            win.text("Label", right + 16, 270, half - 32, 84, "", { align = "Center", color = soft }),
        },
        bonuses("scroll1", left), bonuses("scroll2", right),
    },
    row("row", ui.color.text), row("nextrow", good),
    object "botton" {
        win.text("Label", left, 420, width, 30, "", { size = 24, color = accent }),
        win.frame("Line", left, 456, width, 2, "plain", { color = ui.color.line }),
        win.group("grid", left + half / 2, 472 + 40) {
            Grid { cellWidth = half + gap, cellHeight = 80 }, cost("item1", left, 472), cost("item2", right, 472),
        },
        win.picture("Power", left, 572, 36, "sword"),
        win.text("Label2", left + 48, 572, 120, 36, "", { color = soft }),
        win.text("Label3", left + 170, 572, width - 170, 36, "", { size = 24, align = "Right" }),
        ui.button("btn", win.place(left, 632, 150, 60, {
            active = false, ui.text("Label1", { text = "", size = 22, width = 130, height = 50 }),
        })),
    },
    win.gold("upbtn", 932, 628, 324, ""),
}
