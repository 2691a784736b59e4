-- Who wants to join the guild, over the page of its members; and before it, whom the guild takes.
local win = include "ui/windows.part"
local sheets = include "ui/sheets.part" (win, 30)
local ui = win.ui
local soft, accent = ui.color.soft, ui.color.accent

local page, list = 20, 21               -- depths of panels
local left, width, top = 216, 1040, 184 -- of the list
local height, step = 434, 68            -- of it, and from one row to the next

-- The name of a column in the head and in a row, where it stands, and how.
local columns = {
    { "nameLabel", "name", 236, 240 },
    { "raceLabel", "race", 490, 120 },
    { "levelLabel", "level", 630, 170 },
    { "fightpowerLabel", "fightpower", 810, 120, "Right" },
}

local head = { win.text("operateTypeLabel", 1050, 154, 190, 28, "", { size = 20, color = soft, align = "Right" }) }
for i, column in ipairs(columns) do
    local name, _, x, room, align = unpack(column)
    head[i + 1] = win.text(name, x, 154, room, 28, "", { size = 20, color = soft, align = align })
end

local function applicant()
    local row, cells = win.group("checkitem", left + width / 2, top + 32), {} -- the group first: places count from it
    for i, column in ipairs(columns) do
        local _, name, x, room, align = unpack(column)
        cells[i] = win.text(name, x, top, room, 64, "", { align = align, markup = false })
    end
    local function answer(name, x, sign, color)
        return ui.button(name, win.place(x, top + 4, 72, 56, {
            depth = 4, ui.picture("Sign", { picture = sign, width = 30, depth = 5, color = color }),
        }))
    end
    return row {
        active = false,
        Widget { width = width, height = 64, depth = 1, keepColliderFitted = true },
        DragScroll {},
        win.frame("bg", left, top, width, 64, "row", { depth = 1 }),
        win.frame("highlight", left, top, width, 64, "row_on", { depth = 2, active = false }),
        answer("RefuseBtn", 1088, "close", ui.color.bad), answer("AcceptBtn", 1176, "check_mark"),
        unpack(cells),
    }
end

-- A number between the buttons that change it.
local function number(name, y)
    return object(name) {
        win.text("Label", 386, y, 210, 60, "", { color = soft }),
        win.button("btn-1", 600, y, 60, 60, "–", { size = 30 }),
        object "sprite" { ui.input("Label", win.place(668, y, 158, 60, { kind = "WholeNumber", limit = 10 })) },
        win.button("btn-2", 834, y, 60, 60, "+", { size = 30 }),
    }
end

return object "GuildCheck" {
    Panel { depth = page },
    win.cover(192, 74, 1088, 646),
    win.text("Logo", left, 96, 420, 56, "", { size = 26, color = accent }),
    win.check("check", 850, 96, 330),
    win.sign("CloseBtn", 1196, 96, "close"),
    object "bg" { object "Sprite"(head) },
    win.group("scroll", left + width / 2, top + height / 2) {
        Panel { depth = list, clips = true, clipSize = { width, height }, clipSoftness = { 0, 6 } },
        ScrollView {},
        object "Grid" { UIRecycleListExtend { itemSize = step } },
    },
    applicant(),
    win.text("Empty", 336, 330, 800, 90, "", { size = 24, align = "Center", color = soft, active = false }),
    win.button("setting-btn", left, 632, 180, 60, ""),
    win.button("onekeyRefuse-btn", 440, 632, 160, 60, ""),
    win.button("onekeyaccept-btn", 608, 632, 160, 60, ""),
    win.button("refuse-btn", 848, 632, 160, 60, ""),
    win.gold("accept-btn", 1016, 628, 240, ""),

    sheets.sheet("check-setting", 560, 360) {
        win.text("title", 386, 200, 440, 48, "", { size = 30, color = accent }),
        win.sign("close-btn", 834, 196, "close"),
        number("level", 280), number("power", 356),
        object "confirm-bg" { win.gold("btn", 654, 450, 240, "") },
    },
}
