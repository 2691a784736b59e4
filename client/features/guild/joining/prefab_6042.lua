-- All guilds, of which one can be joined. Before them opens the sheet on which a new one is founded.
local win = include "ui/windows.part"
local sheets = include "ui/sheets.part" (win)
local ui = win.ui
local soft, accent = ui.color.soft, ui.color.accent
local boards, marks = "uiatlas/uiatlas_61900", "uiatlas/uiatlas_1603" -- medals and ranks; VIP grades

local list = 6                          -- depth of its panel; other pages may lie over this one from 20 on
local left, width, top = 208, 1036, 184 -- of the list
local height, step = 444, 68           -- of it, and from one row to the next

-- The name of a column in the head and in a row, where it stands, and how.
local columns = {
    { "nameLabel", "name", 342, 218 },
    { "levelLabel", "level", 624, 74 },
    { "numLabel", "membercount", 704, 100 },
    { "leaderLabel", "leader", 820, 156 },
    { "fightpowerLabel", "fightpower", 980, 100, "Right" },
}

local head = { win.text("rankLabel", 226, 152, 110, 28, "", { size = 20, color = soft }) }
for i, column in ipairs(columns) do
    local name, _, x, room, align = unpack(column)
    head[i + 1] = win.text(name, x, 152, room, 28, "", { size = 20, color = soft, align = align })
end

-- A picture that takes its own size.
local function sprite(name, x, y, atlas, settings)
    settings = settings or {}
    return win.group(name, x, y) {
        active = settings.active,
        Sprite { atlas = atlas, picture = "", width = 44, height = 44, depth = 4, pivot = settings.pivot },
        unpack(settings),
    }
end

local function ground(name, picture, depth, settings)
    settings = settings or {}
    settings.depth = depth
    return win.frame(name, left, top, width, 64, picture, settings)
end

local middle = top + 32

local function guild()
    local row, cells = win.group("guilditem", left + width / 2, middle), {} -- the group first: places count from it
    for i, column in ipairs(columns) do
        local _, name, x, room, align = unpack(column)
        cells[i] = win.text(name, x, top, room, 64, "", {
            align = align, markup = false, maxLines = 2,
            name == "name" and object "vipbg" {
                position = { room + 6, 0 }, scale = 0.48, active = false, -- the pictures are for texts
                Sprite { atlas = marks, picture = "", width = 44, height = 30, depth = 4, pivot = { 0, 0.5 } },
            } or nil,
        })
    end
    return row {
        active = false,
        Widget { width = width, height = 64, depth = 1, keepColliderFitted = true },
        DragScroll {},
        ground("bg", "row", 1), ground("bg1", "row", 1), ground("highlight", "row_on", 2, { active = false }),
        sprite("medal", 246, middle, boards, {
            ui.text("Label", { text = "", width = 56, height = 40, depth = 6, maxLines = 1 }),
        }),
        sprite("TouXianIcon", 306, middle, boards, { active = false }),
        win.text("ApplyState", 1104, top, 128, 64, "", { size = 20, color = ui.color.good, align = "Right", active = false }),
        unpack(cells),
    }
end

-- What a new guild costs: a sign and how much of it.
local function cost()
    return object "CostGoodItem" {
        active = false,
        Widget { width = 190, height = 72, depth = 1 },
        object "icon" {
            position = { -59, 0 },
            ui.frame("wupinkuang", { picture = "slot", width = 72, depth = 2 }),
            object "imageSprite" { scale = 0.84, Sprite { atlas = ui.atlas, picture = "", width = 57, height = 57, depth = 3 } },
            ui.picture("moneyLock", { picture = "knot", width = 48, depth = 4, active = false }),
        },
        ui.text("countLab", { text = "", size = 26, x = -12, align = "Left", width = 106, height = 40, depth = 4 }),
    }
end

return object "AddGuild" {
    win.check("check", 208, 92, 230),
    ui.input("inputlabel", win.place(780, 90, 316, 60, {})),
    win.button("search-btn", 1104, 90, 140, 60, ""),
    object "bg" { object "Sprite"(head) },
    win.group("scroll", left + width / 2, top + height / 2) {
        Panel { depth = list, clips = true, clipSize = { width, height }, clipSoftness = { 0, 6 } },
        ScrollView {},
        object "Grid" { UIRecycleListExtend { itemSize = step } },
    },
    guild(),
    object "None" {
        active = false,
        win.text("Label1", 326, 340, 800, 40, "", { size = 24, align = "Center" }),
        win.text("Label2", 326, 384, 800, 60, "", { align = "Center", color = soft }),
    },
    win.button("create-btn", 208, 636, 220, 60, ""),
    win.button("onekeyapply-btn", 788, 636, 200, 60, ""),
    win.gold("applyjoin-btn", 1004, 632, 240, ""),

    sheets.sheet("CreateGuild", 680, 480) {
        win.text("Title", 336, 144, 480, 48, "", { size = 30, color = accent }),
        object "Tip1" { win.text("Label", 336, 212, 608, 30, "", { color = soft }) },
        object "Tip2" { win.text("Label", 336, 312, 608, 30, "", { size = 20, color = soft }) },
        object "create" {
            win.sign("close-btn", 886, 140, "close"),
            ui.input("input-bg", win.place(336, 246, 608, 60, { limit = 16 })),
            win.text("costtitle", 336, 366, 608, 34, "", { size = 24, color = accent }),
            object "CostView" {
                win.group("Grid", 431, 442) { Grid { cellWidth = 206, cellHeight = 80 } },
            },
            cost(),
            win.button("quxiao-btn", 336, 508, 240, 68, ""),
            win.gold("create-btn", 704, 508, 240, ""),
        },
    },
}
