-- The guild's members, and what can be done with the one who is chosen. Beside them stand the guild's details, its
-- notice and the pay of the day; over them open the questions, and where officers write.
--
-- Scripts may add a button beside "redBagBtn", at 1086, 536, with 150 × 60.
local win = include "ui/windows.part"
local sheets = include "ui/sheets.part" (win)
local ui, before, title, question = win.ui, sheets.sheet, sheets.title, sheets.question
local soft, accent, line = ui.color.soft, ui.color.accent, ui.color.line

local page, list, menu, front = 5, 6, 8, 10 -- depths of panels; other pages may lie over this one from 20 on
local left, width = 208, 684                -- of the list
local right, inner = 928, 308               -- of what stands beside it

-- --- The list ---

-- The name of a column in the head and in a row, where it stands, and how.
local columns = {
    { "posLabel", "pos", 218, 80, { size = 20 } },
    { "nameLabel", "name", 344, 128, { lines = 2 } },
    { "raceLabel", "race", 474, 75 },
    { "levelLabel", "level", 550, 50, { align = "Right" } },
    { "fightpowerLabel", "fightpower", 604, 78, { align = "Right" } },
    { "contributeLabel", "contribute", 686, 68, { align = "Right" } },
    { "outLineLabel", "OutLineTimeLab", 772, 114, { size = 20 } },
}

local head = {}
for i, column in ipairs(columns) do
    local name, _, x, room, look = unpack(column)
    head[i] = win.text(name, x, 146, room, 28, "", { size = 20, color = soft, align = look and look.align })
end

local function ground(name, picture, depth, settings)
    settings = settings or {}
    settings.depth = depth
    return win.frame(name, left, 180, width, 64, picture, settings)
end

local top, step = 212, 68 -- the middle of the first row, and from one to the next

local function cells()
    local parts = {}
    for i, column in ipairs(columns) do
        local _, name, x, room, look = unpack(column)
        look = look or {}
        parts[i] = win.text(name, x, 180, room, 64, "", { size = look.size, align = look.align, markup = false, maxLines = look.lines or 1 })
    end
    return unpack(parts)
end

local function sign(name, x, y, wide, high)
    local at = win.place(x, y, wide, high)
    return object(name) {
        position = { at.x, at.y }, Sprite { atlas = "uiatlas/uiatlas_61900", picture = "", width = wide, height = high, depth = 4 },
    }
end

local function member()
    return win.group("member", left + width / 2, top) {
        active = false,
        Widget { width = width, height = 64, depth = 1, keepColliderFitted = true },
        DragScroll {},
        ground("bg", "row", 1), ground("bg1", "row", 1, { color = "FFFFFF90" }), ground("highlight", "row_on", 2, { active = false }),
        sign("TouXianIcon", 301, 201, 36, 22),
        win.picture("icon", 550, 201, 22, "crown", { active = false }),
        cells(),
    }
end

local function deed(name, i) return win.button(name, left + 173 * (i - 1), 636, 165, 60, "", { size = 22 }) end

-- --- Beside it ---

local function facts()
    local parts = {}
    for i, name in ipairs { "guild-leader", "guild-member", "guild-fund" } do
        local y = 134 + 28 * i
        parts[#parts + 1] = win.text(name .. "-title", right, y, 110, 30, "", { size = 20, color = soft })
        parts[#parts + 1] = win.text(name, right + 114, y, inner - 114, 30, "", { align = "Right", markup = false })
    end
    return unpack(parts)
end

-- --- Over it ---

-- Code sets the letters of rows to 42 and places them 45 apart. Here the positions stand larger, so that a finger finds
-- them.
local function letters(size, x, room, scale)
    return object "label" {
        position = { x, 0 }, scale = size / 42 / scale,
        Label {
            text = "", fontSize = 42, width = room * 42 / size, height = 42 * 1.4, depth = 4, pivot = { 0, 0.5 },
            alignment = "Left", fit = "Shrink", maxLines = 1,
        },
    }
end

local function position()
    local scale = 1.3
    local wide, high = 500 / scale, 54 / scale
    local edge = -wide / 2
    return object "memberlist" {
        object "Grid" { position = { 380 - 770, 360 - 390 }, scale = { scale, scale, 1 } },
        object "item" {
            active = false,
            Sprite { atlas = ui.atlas, picture = "ContentBar", kind = "Sliced", width = wide, height = high, depth = 1 },
            letters(24, edge + 46, 120, scale),
            ui.text("name", {
                text = "", size = 15, x = edge + 136, align = "Left", width = 312 / scale, height = 36, depth = 4, color = soft,
                spacing = { 0, 0 }, maxLines = 2,
            }),
            -- A tap anywhere on the row is for its box.
            object "GouBtn" {
                position = { edge + 24, 0 },
                Sprite { atlas = ui.atlas, picture = "check_box", width = 32 / scale, height = 32 / scale, depth = 3 },
                BoxCollider { center = { wide / 2 - 24, 0, 0 }, size = { wide, high, 0 } },
            },
            ui.picture("Gou", { picture = "check_mark", width = 32 / scale, x = edge + 24, depth = 4, active = false }),
        },
    }
end

-- Its list of rights lies where code puts it: 57 to the right of the panel's own place, and 9 above.
local appoint = before("appointleader", 860, 464, { x = 770 }) {
    object "bg" { win.text("Label1", 234, 142, 500, 44, "", { size = 30, color = accent }) },
    win.text("Tip", 234, 188, 500, 28, "", { size = 22, color = soft, markup = false }),
    win.sign("close-btn", 996, 142, "close"),
    position(),
    object "authoritylist" {
        position = { 56.9, 9 },
        Panel { depth = front + 1 },
        object "item" {
            active = false,
            letters(20, -140, 280, 1),
        },
    },
    win.button("cancel-btn", 548, 500, 240, 68, ""), win.gold("confirm-btn", 804, 500, 240, ""),
}

return object "GuildMember" {
    Panel { depth = page },
    win.check("check", left, 88, 246), win.check("check1", left + 254, 88, 270),
    win.button("checklist-btn", left + 532, 88, 152, 56, "", {
        size = 22,
        ui.picture("tip", { picture = "radio_mark", width = 30, x = 70, y = 22, depth = 7, color = "FF5A3C", active = false }),
    }),
    object "bg" { object "Sprite"(head) },
    object "scroll" {
        position = { left + width / 2 - 640, 360 - 404 },
        Panel { depth = list, clips = true, clipSize = { width, 448 }, clipSoftness = { 0, 4 } },
        ScrollView {},
        object "Grid" { position = { 0, 404 - top }, Grid { limit = 1, cellWidth = width, cellHeight = step } },
    },
    object "Behind" {
        position = { left + width / 2 - 640, 360 - 404 },
        Widget { width = width, height = 448, depth = 0, keepColliderFitted = true },
        DragScroll { view = ref "scroll" },
    },
    member(),
    deed("changepos-btn", 1), deed("shanran-btn", 2), deed("tichu-btn", 3), deed("exit-btn", 4),

    win.frame("Beside", 908, 92, 348, 604, "panel", { depth = -1 }),
    object "guild-detailinfo" {
        win.text("guild-name", right, 102, 246, 32, "", { size = 26, color = accent, markup = false }),
        win.level("guild-level", right, 132, 246, 26, { size = 20, color = soft }),
        win.button("GuideBtn", right + inner - 56, 102, 56, 56, "?", { size = 28 }),
        sheets.help("NoticePanel", 680, 340),
        facts(),
    },
    object "notice-page" {
        win.text("guild-notice-title", right, 264, 190, 32, "", { size = 24, color = accent }),
        win.button("change-btn", right + inner - 108, 252, 108, 56, "", { size = 22 }),
        win.frame("Line", right, 312, inner, 2, "plain", { color = line }),
        object "noticeinput" {
            position = { right - 640, 360 - 322 },
            ui.text("Label", {
                text = "", size = 20, width = inner, height = 124, align = "Left", pivot = { 0, 1 }, depth = 6, markup = false,
            }),
        },
        before("manifestoInputPanel", 560, 360, { ground = "Cantain" }) {
            title "Title",
            win.sign("CloseBtn", 846, 196, "close"),
            object "UIInput" {
                position = { 0, 12 },
                Sprite { atlas = ui.atlas, picture = "field", kind = "Sliced", width = 496, height = 168, depth = 2, keepColliderFitted = true },
                TextInput { label = ref "Text", limit = 100 },
                object "Text" {
                    position = { -230, 70 },
                    Label {
                        text = "", fontSize = 24, color = ui.color.text, width = 460, height = 30, depth = 3, pivot = { 0, 1 },
                        alignment = "Left", fit = "GrowHeight", spacing = { 0, 4 }, markup = false,
                    },
                },
            },
            win.gold("SureBtn", 520, 454, 240, ""),
        },
    },
    object "FenluPage" {
        win.frame("Line", right, 452, inner, 2, "plain", { color = line }),
        win.picture("Coin", right, 468, 40, "gold_icon"),
        win.text("Content", right + 52, 460, inner - 52, 56, "", { size = 20, maxLines = 2 }),
        win.gold("GetBtn", right, 608, inner, ""),
        win.picture("tip", right + inner - 20, 600, 30, "radio_mark", { color = "FF5A3C", depth = 7 }),
    },
    win.button("redBagBtn", right, 536, 150, 60, "", { size = 20 }),

    -- Code copies one line for each thing that can be done, 40 apart and 141 wide.
    win.group("btnlist", 104, 402) {
        active = false,
        Panel { depth = menu },
        XBtnListUI {},
        object "listbg" {
            scale = { 1.4, 1.4, 1 },
            object "Sprite" {
                Sprite { atlas = ui.atlas, picture = "field", kind = "Sliced", width = 141, height = 100, depth = 1, pivot = { 0.5, 1 } },
            },
        },
        object "list-item" {
            active = false,
            Sprite { atlas = ui.atlas, picture = "row", kind = "Sliced", width = 129, height = 38, depth = 2, keepColliderFitted = true },
            ui.text("Label", { text = "", size = 17, width = 120, height = 28, depth = 3, maxLines = 1 }),
        },
    },

    question("deleteMember", 262, {
        title "Title",
        object "NotTipBtn" {
            position = { 0, 360 - 412 },
            Widget { width = 496, height = 56, depth = 2, keepColliderFitted = true },
            ui.picture("Box", { picture = "check_box", width = 32, x = -232, depth = 3 }),
            ui.picture("Gou", { picture = "check_mark", width = 32, x = -232, depth = 4 }),
            ui.text("Label", { text = "", size = 20, x = -208, align = "Left", width = 440, height = 32, depth = 3, color = soft }),
        },
    }),
    question("leaveguild", 276, {}),
    appoint,
}
