-- The guild's warehouse, and beside it what the player could give. It lies over another page of the guild's window.
local lines = include "ui/slot_lines.part"
local win, ui = lines.win, lines.ui
local things = include "ui/things.part"

local page, list, front = 20, 21, 30 -- depths of panels
local middle = 414                   -- of both lists
local cells = 94                     -- from one slot to the next
local top = things.depth.text + 1

-- 466 wide, a little more than four lines high.
-- Of a group, it is the last part.
local function slots(count, ...)
    return lines.list("ItemPanel", 466, count, cells, { things.slot("cell0", { ... }) }, { height = 420, depth = list })
end

local function heading(name, x, width) return win.text(name, x, 92, width, 40, "", { size = 24, color = ui.color.accent }) end
local function note(name, x, y, width, height, align)
    return win.text(name, x, y, width, height, "", { size = 20, color = ui.color.soft, align = align })
end

local function button(name, x, active) return win.button(name, x, 636, 119, 60, "", { active = active }) end

-- What is spared; code writes the four entries.
local function spare(name, x)
    return ui.choice(name, {
        x = x, width = 244, up = true, items = { { text = "" }, { text = "" }, { text = "" }, { text = "" } },
    })
end

-- --- The exchange ---

local function caption(name, x, y, width)
    return ui.text(name, { text = "", x = x, y = y, align = "Left", width = width, height = 32, depth = 5, color = ui.color.soft })
end
local function amount(name, x, y)
    return ui.text(name, { text = "", x = x, y = y, align = "Right", size = 24, width = 110, height = 32, depth = 5 })
end
local function fact(name, value, y)
    return object(name) { position = { -256, y }, caption("Label", 0, 0, 150), amount(value, 268, 0) }
end

local function key(i, name, sign)
    return ui.button(name, {
        x = 72 * ((i - 1) % 3), y = -68 * math.floor((i - 1) / 3), width = 64, height = 60, depth = 5, icon = sign,
        ui.text("Label", { text = sign and "" or name, size = 28, width = 56, height = 40, depth = 6 }),
    })
end

local keys = {}
for i, name in ipairs { "1", "2", "3", "4", "5", "6", "7", "8", "9", "C", "0", "D" } do
    keys[i] = key(i, name, name == "D" and "arrow_left")
end

local exchange = object "ExchangePanel" {
    active = false, position = { 191, middle - 360 }, -- the middle of the screen
    Panel { depth = front },
    ui.shade("Ground", 0),
    ui.frame("Frame", { picture = "window", width = 608, height = 468, depth = 1, touch = true }),
    ui.text("Logo", { text = "", size = 30, x = -256, y = 186, align = "Left", width = 420, height = 44, depth = 5, color = ui.color.accent }),
    ui.button("CloseBtn", { icon = "close", x = 246, y = 186, width = 60, height = 56, depth = 5 }),
    object "Item" {
        position = { -216, 108 },
        ui.frame("Back", { picture = "slot", width = 80, depth = 2 }),
        ui.frame("wupinkuang", { picture = "QualityBack0", width = 80, depth = 3 }),
        object "imageSprite" { scale = 0.86, Sprite { width = 80, height = 80, depth = 4 } },
    },
    ui.text("Name", { text = "", size = 24, x = -164, y = 108, align = "Left", width = 170, height = 64, depth = 5, maxLines = 2 }),
    object "Cost" {
        position = { -256, 40 },
        Label { text = "", fontSize = 22, color = ui.color.soft, width = 150, height = 32, depth = 5, pivot = { 0, 0.5 }, alignment = "Left", fit = "Shrink" },
        amount("Label", 268, 0),
    },
    fact("ExchangeNum", "NumLab", 0), fact("CostNum", "Num", -40), fact("MyScore", "Num", -80),
    ui.text("Label", { text = "", size = 20, x = -256, y = -172, align = "Left", width = 268, height = 60, depth = 5, color = ui.color.faint }),
    ui.button("ExChangeBtn", {
        x = 140, y = -176, width = 208, height = 68, look = "gold", depth = 5,
        ui.text("Label", { text = "", size = 28, width = 188, height = 48, depth = 6, color = ui.color.ink }),
    }),
    object "keybord" { object "Grid" { position = { 68, 108 }, unpack(keys) } },
}

return object "GuildStore" {
    Panel { depth = page },
    win.frame("Ground", 200, 80, 1389, 760, "plain", { color = ui.color.ground, depth = -1, touch = true }),
    win.sign("CloseBtn", 1196, 84, "close"),
    win.group("store", 449, middle) {
        heading("StoreLabel", 216, 260),
        note("VolumeText", 476, 92, 130, 40, "Right"),
        win.text("VolumeValue", 612, 92, 104, 40, "", { align = "Right" }),
        win.check("check_2", 216, 140, 198), win.check("check_1", 420, 140, 168),
        note("contributeTitle", 592, 138, 124, 28, "Right"),
        win.text("contribute", 592, 166, 124, 32, "", { align = "Right" }),
        button("operRecord", 216),
        button("LotDestory", 343), button("CancelDestory", 343, false), button("DeatoryEquip", 470, false),
        object "PopUpPanel" {
            active = false, position = { 1006 - 449, middle - 666 },
            spare("PopUpList1", -126), spare("PopUpList2", 126),
        },
        exchange,
        -- What is marked goes.
        slots(120, ui.picture("SelectIcon", {
            picture = "plain", width = 74, depth = top, color = "3A0A0890", active = false,
            ui.picture("Cross", { picture = "close", width = 48, depth = top + 1, color = "FFB39E" }),
        })),
    },
    win.group("pack", 989, middle) {
        heading("BagLabel", 756, 420),
        note("tipLabel", 756, 138, 460, 60),
        win.gold("donate-btn", 992, 632, 230, ""),
        slots(20),
    },
}
