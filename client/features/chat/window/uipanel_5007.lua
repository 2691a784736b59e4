-- The left half of the screen; the fight goes on beside it. Code draws the letters of its lines at half their size, and
-- moves heads, names and bubbles in rows of 115.
local win = include "ui/windows.part"
local ui = win.ui
win.hang "Left"

local chat = "uiatlas/uiatlas_62200"
local soft, faint, accent = ui.color.soft, ui.color.faint, ui.color.accent

local function at(x, y, width, height)
    local place = win.place(x, y, width, height)
    return { place.x, place.y }
end

-- --- Tabs ---

local function tab(i)
    local y = 12 + 72 * i
    return object("Table" .. i) {
        position = at(12, y, 116, 64),
        Sprite {
            atlas = ui.atlas, picture = "row", kind = "Sliced", width = 116, height = 64, depth = 2,
            keepColliderFitted = true,
        },
        UICheckBoxColor {
            checkLabel = ref "Label", checkSprite = ref "Chosen", option = true, startsChecked = false,
            SelectFontColor = "FFFFFF", NormalFontColor = soft,
        },
        ui.frame("Chosen", { picture = "row_on", width = 116, height = 64, depth = 3 }),
        ui.text("Label", { text = "", size = 22, width = 108, height = 56, depth = 4, maxLines = 1 }),
    }
end

-- --- Messages ---

-- Of a row, which counts from where the words of others begin: `side` is 1 for one's own, on the right.
local function speaker(prefix, name, side)
    local headX, edge = side and 341 or -67, side and 293 or 0
    local across = side and 1 or 0
    local sign = {
        position = { side and 283 or 10, 14 },
        Sprite { atlas = chat, width = 18, height = 18, depth = 4 },
    }
    local nameLabel = object(name) {
        position = side and { 270, 14 } or { 13, 0 },
        Label {
            text = "", fontSize = 20, color = soft, pivot = { across, 0.5 }, fit = "GrowFreely", depth = 4,
            alignment = side and "Right" or "Left", markup = false,
        },
    }
    if not side then sign[#sign + 1] = nameLabel end
    return object(prefix .. "HeadSprite") {
        position = { headX, -6 },
        Sprite { atlas = chat, width = 76, height = 76, depth = 3, keepColliderFitted = not side },
        ui.text("Label", { text = "", size = 18, y = -30, effect = "Outline", color = accent, depth = 5 }),
    }, object(prefix .. "ChatType")(sign), object(prefix .. "MsgBg") {
        position = { side and -5 or 0, -3 },
        Sprite {
            atlas = ui.atlas, picture = side and "row_on" or "row", kind = "Sliced", width = 120, height = 44,
            depth = 2, pivot = { 0, 1 },
        },
    }, side and nameLabel or nil
end

local row = {
    object "back" {
        position = { -107, 0 },
        Widget { width = 488, height = 35, pivot = { 0, 0.5 }, keepColliderFitted = true },
    },
}
for _, side in ipairs { false, true } do
    for _, part in ipairs { speaker(side and "Own" or "", side and "PlayerOwnName" or "PlayerName", side) } do
        row[#row + 1] = part
    end
end
row[#row + 1] = object "label" {
    scale = 0.5,
    Label {
        text = "", fontSize = 44, width = 636, height = 44, pivot = { 0, 0.5 }, fit = "GrowHeight", spacing = { 0, 8 },
        color = ui.color.text, alignment = "Left", depth = 4,
    },
}

local listWidth, listHeight = 496, 552
local content = object "Content" {
    position = at(136, 76, listWidth, listHeight),
    object "ScrollView" {
        Panel { depth = 11, clips = true, clipSize = { listWidth, listHeight }, clipSoftness = { 0, 2 } },
        ScrollView { startCorner = { 0, 0 } },
        object "ChatGrid" { position = { 107 - 244, 0 } },
    },
    object "ChatItem"(row),
    object "VoiceSignal" {
        scale = 1.25,
        object "Mark" { Sprite { atlas = ui.atlas, picture = "sound", width = 36, height = 36, depth = 6 } },
        object "Tween" {
            Sprite { atlas = ui.atlas, picture = "sound", width = 36, height = 36, depth = 7, color = accent },
            ScaleTween { from = { 1, 1, 1 }, to = { 1.3, 1.3, 1 }, duration = 0.4, style = "PingPong" },
        },
        object "TimeLabel" {
            Label {
                text = "", fontSize = 36, pivot = { 0.15, 0.5 }, fit = "GrowFreely", alignment = "Left", depth = 6,
            },
        },
    },
    ui.text("Empty", { text = "", size = 24, color = soft, width = 400, height = 100, depth = 4, active = false }),
    object "NewMsgWidget" {
        Panel { depth = 13 },
        ui.button("NewMsg", {
            width = 200, height = 56, y = 40 - listHeight / 2,
            ui.text("Label", { text = "", size = 22, width = 184, height = 44, depth = 3, maxLines = 1 }),
        }),
    },
}

-- --- What one says ---

local function send()
    return object "Send" {
        ui.button("TalkSwitch", win.place(136, 640, 56, 60, { icon = "sound" })),
        ui.input("Input", win.place(196, 640, 216, 60, { hint = " " })),
        ui.button("LinesSwitch", win.place(416, 640, 56, 60, { icon = "list" })),
        ui.button("Button_Brow", win.place(476, 640, 56, 60, {
            object "Face" {
                Sprite { atlas = "uiatlas/uiatlas_1400", picture = "14000001", width = 36, height = 36, depth = 3 },
            },
        })),
        object "Button_Send" {
            position = at(536, 640, 96, 60),
            Widget { width = 96, height = 60, keepColliderFitted = true },
            Button { pressedScale = 0.97 },
            object "Background" {
                Sprite { atlas = chat, picture = "Bt_ltfs", kind = "Sliced", width = 96, height = 60, depth = 2 },
            },
            ui.text("Label", { text = "", size = 24, width = 84, height = 48, maxLines = 1 }),
        },
        object "CantChat" {
            position = at(136, 634, 496, 68),
            Panel { depth = 14 },
            ui.frame("Ground", { picture = "plain", width = 500, height = 76, color = ui.color.ground, depth = 0 }),
            Sprite {
                atlas = ui.atlas, picture = "button_gold", kind = "Sliced", width = 496, height = 68, depth = 2,
                keepColliderFitted = true,
            },
            Button { normalPicture = "button_gold", pressedPicture = "button_gold_pressed", pressedColor = "FFFFFF" },
            ui.text("Label", {
                text = "", size = 26, color = ui.color.ink, width = 470, height = 56, depth = 3, maxLines = 1,
            }),
        },
    }
end

-- In the place of the line, for whom it takes.
local talk = object "Button_Fun" {
    position = at(196, 636, 216, 68), active = false,
    Panel { depth = 13 },
    Sprite {
        atlas = ui.atlas, picture = "button_dark", kind = "Sliced", width = 216, height = 68, depth = 2,
        keepColliderFitted = true,
    },
    Button {
        normalPicture = "button_dark", pressedPicture = "button_dark_pressed", disabledPicture = "button_off",
        pressedColor = "FFFFFF", disabledColor = "FFFFFF", pressedScale = 0.97,
    },
    ui.text("Label", { text = "", size = 24, width = 196, height = 56, maxLines = 1 }),
    ui.picture("LimitTip", { picture = "lock", width = 26, x = 88, y = 14, depth = 4, color = faint, active = false }),
}

-- Hears the tap beside a menu, down to a height. The fight on the other half goes on.
local function outside(name, bottom)
    return object(name) {
        position = at(-309, -564, 949, 564 + bottom),
        Widget { width = 949, height = 564 + bottom, keepColliderFitted = true },
    }
end

-- The faces stand in rows of eight, each large enough for a thumb.
local cells = {}
for i = 1, 50 do
    local column, line = (i - 1) % 8, math.floor((i - 1) / 8)
    cells[i] = object("cell" .. i) {
        position = at(144 + 60 * column, 204 + 60 * line, 60, 60),
        Widget { width = 58, height = 58, depth = 2, keepColliderFitted = true },
        Button { pressedScale = 0.9 },
        object "Sprite" { scale = 1.4, Sprite { width = 30, height = 30, depth = 3 } },
    }
end
local faces = object "Brow" {
    active = false, Panel { depth = 40 },
    outside("CloseBrow", 636),
    win.frame("Back", 132, 192, 504, 444, "tooltip", { depth = 1, touch = true }),
    object "BrowGroup"(cells),
}

-- What one has said stands above the button that fetched it.
local function line(name, y, color)
    return object(name) {
        position = at(196, y, 436, 56),
        Sprite {
            atlas = ui.atlas, picture = "row", kind = "Sliced", width = 436, height = 56, depth = 3,
            keepColliderFitted = true,
        },
        -- Those of neighbours meet, so that no message looks out between them.
        ui.frame("Back", { picture = "plain", width = 444, height = 68, color = ui.color.ground, depth = 2 }),
        ui.text("Label", {
            text = "", color = color, x = -200, align = "Left", width = 400, height = 44, depth = 4, maxLines = 1,
            fit = "Clamp", markup = false,
        }),
    }
end
local typed = object "FunMenu" {
    active = false, Panel { depth = 40 },
    outside("Outside", 1284),
    line("Table1", 576, accent),
    object "ChatLogMenu" {
        line("Table0", 512), line("Table1", 452), line("Table2", 392), line("Table3", 332), line("Table4", 272),
    },
}

-- --- Menus ---

local function box(name, x, y, width)
    return object(name) {
        position = at(x, y, width, 56),
        Widget { width = width, height = 56, depth = 2, keepColliderFitted = true },
        ui.picture("Box", { picture = "check_box", width = 32, x = 22 - width / 2, depth = 3 }),
        ui.picture("gou", { picture = "check_mark", width = 32, x = 22 - width / 2, depth = 4, active = false }),
        ui.text("Label", {
            text = "", x = 48 - width / 2, align = "Left", width = width - 52, height = 44, depth = 3, maxLines = 1,
        }),
    }
end
local settings = object "SettingPanel" {
    active = false, Panel { depth = 40 },
    outside("CloseSettingPanelbox", 1284),
    object "bg" {
        win.frame("Back", 232, 72, 400, 396, "tooltip", { depth = 1, touch = true }),
        win.text("Label", 256, 88, 352, 44, "", { size = 24, color = accent }),
        win.frame("Line", 256, 316, 352, 2, "plain", { depth = 2, color = ui.color.line }),
    },
    object "Grid" {
        box("CheckBox1", 252, 136, 176), box("CheckBox2", 436, 136, 176), box("CheckBox3", 252, 194, 176),
        box("CheckBox4", 436, 194, 176), box("CheckBox5", 252, 252, 176), box("CheckBox6", 436, 252, 176),
    },
}
local own = object "CheckBoxList" {
    active = false, Panel { depth = 41 },
    box("CheckBox1", 252, 328, 360), box("CheckBox2", 252, 392, 360),
}

local player = object "info" {
    active = false, Panel { depth = 42 },
    outside("box", 1284),
    object "bg" {
        Sprite {
            atlas = ui.atlas, picture = "tooltip", kind = "Sliced", width = 212, height = 284, depth = 1,
            keepColliderFitted = true,
        },
        object "grid" { position = { 0, 96 }, Grid { limit = 1, cellWidth = 180, cellHeight = 64 } },
    },
    object "item" {
        Sprite {
            atlas = ui.atlas, picture = "row", kind = "Sliced", width = 180, height = 58, depth = 2,
            keepColliderFitted = true,
        },
        Button { pressedScale = 0.97 },
        ui.text("label", { text = "", size = 24, width = 164, height = 48, depth = 3, maxLines = 1 }),
    },
}

-- The pictures have knobs of their own; that of the class only hears taps.
local function half(name, picture, isOn)
    return object(name) {
        active = not isOn,
        Sprite { atlas = ui.atlas, picture = picture, width = 56, height = 32, depth = 3, alpha = isOn and 0 or 1 },
        ui.text("LockLabel", {
            text = "", size = 20, color = soft, x = -38, align = "Right", width = 130, height = 48, maxLines = 1,
        }),
    }
end
local lock = object "LockBtn" {
    position = at(404, 24, 56, 32),
    Widget { width = 24, height = 32 },
    Slider { thumb = ref "LockPoint" },
    half("LockOff", "switch"), half("LockOn", "switch_on", true),
    object "LockPoint" { Widget { width = 24, height = 24 }, BoxCollider { size = { 68, 56, 0 } } },
}

return object "ChatWindow" {
    ui.panel "windows",
    win.frame("Ground", -309, -120, 949, 960, "plain", { color = ui.color.ground, depth = -4, touch = true }),
    win.frame("Edge", 638, -120, 3, 960, "plain", { color = accent, depth = -3 }),
    object "Background" { win.text("Label", 24, 16, 150, 48, "", { size = 32, color = accent }) },
    lock, win.sign("SettingBtn", 500, 12, "gear"), win.sign("Close", 568, 12, "close"),
    object "Table" { tab(1), tab(2), tab(3), tab(4), tab(5), tab(6), tab(7), tab(8) },
    content, send(),
    object "LimitSend" { win.text("Label", 140, 640, 488, 60, "", { size = 20, color = faint, align = "Center" }) },
    talk, faces, typed, settings, own, player,
    object "TipsWindow" {
        active = false, Panel { depth = 43 },
        win.frame("Back", 196, 536, 216, 96, "tooltip", { depth = 1 }),
        win.picture("Mark", 236, 548, 36, "sound", { color = accent }),
        win.text("TimerLabel", 280, 546, 110, 40, "", { size = 26 }),
        win.text("Label", 204, 586, 200, 36, "", { size = 20, color = soft, align = "Center" }),
    },
}
