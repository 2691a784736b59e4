-- A trade between two players: above what the other one lays down, below what the player does, at the right his bag.
local win = include "ui/windows.part"
local ui = win.ui
local things = include "ui/things.part"
local soft, accent = ui.color.soft, ui.color.accent

local step = 88 -- from one cell to the next

local function cells(x, y, columns)
    local place = win.place(x, y, 80, 80)
    return object "grid" { position = { place.x, place.y }, Grid { limit = columns, cellWidth = step, cellHeight = step } }
end

-- The code lights them one after the other.
local function act(name, x, y, width)
    local place = win.place(x, y, width, 68)
    return object(name) {
        position = { place.x, place.y },
        Sprite {
            atlas = ui.atlas, picture = "green-btn-1", kind = "Sliced", width = width, height = 68, depth = 2,
            keepColliderFitted = true,
        },
        Button {
            normalPicture = "green-btn-1", disabledPicture = "gray_btn_4", disabledColor = "FFFFFF", pressedScale = 0.97,
        },
        ReadableLetters {},
        ui.text("Label", { text = "", size = 26, width = width - 20, height = 56, y = 1, maxLines = 1 }),
    }
end

-- `isOwn`: a tap changes how much.
local function money(name, x, y, picture, isOwn)
    local width, height = 344, 60
    return object(name) {
        isOwn and ui.button("bg", win.place(x, y, width, height))
            or win.frame("bg", x, y, width, height, "field", { depth = 2 }),
        win.picture("Icon", x + 14, y + 12, 36, picture, { depth = 4 }),
        win.text("Label", x + 60, y, isOwn and width - 124 or width - 80, height, "0", { size = 24, align = "Right" }),
        isOwn and win.picture("Plus", x + width - 48, y + 15, 30, "plus", { color = accent }) or nil,
    }
end

local function side(name, y, isOwn)
    local x, width, height = 24, 752, 296
    return object(name) {
        win.frame("Back", x, y, width, height, isOwn and "panel" or "group", { depth = 0 }),
        win.text("customtip", x + 20, y + 14, 400, 36, "", { size = 24, color = accent }),
        cells(x + 20, y + 86, 4),
        money("gold", x + 388, y + 94, "Money1", isOwn),
        money("diamond", x + 388, y + 170, "Money3", isOwn),
        object "shadowbg" {
            active = false,
            win.frame("Shade", x + 6, y + 6, width - 12, height - 12, "plain", { color = "140F1030", depth = 12 }),
            win.frame("Rim", x, y, width, height, "slot_rim", { color = accent, depth = 13 }),
            win.picture("Lock", x + width - 60, y + 14, 40, "lock", { color = accent, depth = 13 }),
        },
    }
end

local bagX, bagWidth = 804, 432

-- --- How much money ---

local x, y = 330, 210 -- of the box's contents

local function key(name, i, settings)
    settings = win.place(x + 356 + 88 * (i % 3), y + 8 + 72 * math.floor(i / 3), 80, 64, settings)
    return ui.button(name, settings)
end
local function word(text, size)
    return { ui.text("Label", { text = text, size = size, width = 70, height = 50, y = 1, maxLines = 1 }) }
end
local keys = {}
for i = 1, 9 do keys[i] = key("num" .. i, i - 1, word(tostring(i), 28)) end
keys[10] = key("delete", 9, { icon = "arrow_left" })
keys[11] = key("num0", 10, word("0", 28))
keys[12] = key("max", 11, word("", 22))

local input = object "insertWin" {
    active = false, Panel { depth = 50 },
    win.shade("Ground", -6),
    win.frame("Frame", x - 44, y - 44, 708, 388, "window", { depth = -5, touch = true }),
    object "leftbg" {
        win.text("title", x, y, 330, 44, "", { size = 26, color = accent }),
        object "item" {
            win.frame("Field", x, y + 60, 330, 64, "field", { depth = 2 }),
            win.picture("icon", x + 14, y + 74, 36, "Money1", { depth = 4 }),
            win.text("Label", x + 60, y + 60, 254, 64, "0", { size = 28, align = "Right" }),
        },
        object "myItem" {
            win.text("name", x, y + 138, 110, 36, "", { size = 20, color = soft }),
            win.picture("icon", x + 120, y + 142, 28, "Money1", { depth = 4 }),
            win.text("Label", x + 154, y + 138, 160, 36, "", { align = "Right" }),
        },
        win.button("cancelBtn", x, y + 224, 150, 68, ""),
        win.gold("confirmBtn", x + 158, y + 224, 172, ""),
    },
    object "rightbg" { object "grid"(keys) },
}

-- --- How many pieces. It stands in the item tip, counted from where that begins. ---

local tipX, tipY = 394, 124
local count = object "input" {
    active = false,
    ui.button("decrease", win.place(tipX, tipY, 64, 60, { icon = "minus" })),
    object "bg" {
        win.frame("Field", tipX + 72, tipY, 104, 60, "field", { depth = 2 }),
        win.text("Label", tipX + 72, tipY, 104, 60, "1", { size = 28, align = "Center" }),
    },
    ui.button("increase", win.place(tipX + 184, tipY, 64, 60, { icon = "plus" })),
    win.button("max", tipX + 256, tipY, 108, 60, ""),
}

return object "DealSystemUI" {
    ui.panel "windows",
    win.ground(),
    object "leftWin" {
        object "titlebg" {
            win.text("DealTitle", 32, 16, 150, 48, "", { size = 32, color = accent }),
            win.text("title", 190, 18, 900, 48, "", { size = 24, color = soft, markup = false }),
            win.frame("Line", -309, 78, 1898, 2, "plain", { color = "D8BF9480", depth = -5 }),
        },
        side("customerbg", 92, false),
        side("myselfbg", 400, true),
        act("lockbtn", bagX, 620, 212),
        act("dealbtn", bagX + 220, 620, 212),
    },
    object "rightWin" {
        win.sign("closebtn", 1196, 12, "close"),
        object "Container" {
            position = { bagX + bagWidth / 2 - 640, 360 - 344 },
            Widget { width = bagWidth + 24, height = 488, depth = 0, keepColliderFitted = true },
        },
        win.text("name", bagX, 106, bagWidth, 36, "", { size = 24, color = accent }),
        object "bagScrollview" { cells(bagX, 156, 5) },
        win.text("empty", bagX + 16, 546, bagWidth - 32, 60, "", { size = 20, color = soft, align = "Center", maxLines = 2 }),
        win.many("pageNav", { {}, {}, {}, {}, {} }, function(i)
            return win.picture("page" .. i, bagX + bagWidth / 2 - 12 + 40 * (i - 3), 512, 24, "yema-2")
        end),
    },
    object "goodsItem" { active = false, things.slot "panel" },
    ui.frame("SelectedEff", { picture = "slot_rim", width = 92, color = accent, depth = 9, active = false }),
    input, count,
}
