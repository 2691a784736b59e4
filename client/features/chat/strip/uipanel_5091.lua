-- The last lines of the chat, a button to speak, and above them horns, activities and how long one still can speak.
local win = include "ui/windows.part"
local ui = win.ui
win.hang "Bottom"

local chat = "uiatlas/uiatlas_62200"

-- A picture whose channel code chooses.
local function microphone(x, y, size)
    local middle = win.place(x, y, size, size)
    return object "MicSprite" {
        position = { middle.x, middle.y },
        Sprite {
            atlas = chat, picture = "mic_world", width = size, height = size, depth = 5,
        },
        BoxCollider { center = { 38, 0, 0 }, size = { 128, 54, 0 } }, -- its name, too
    }
end

-- Lines are 20 high for code, 25 on the screen.
local lines = win.place(292, 586, 286, 112)
local lineWidth, linesHeight = 212, 82
local content = object "Content" {
    position = { lines.x, lines.y }, scale = 1.25,
    object "ScrollView" {
        Panel { depth = 2, clips = true, clipSize = { lineWidth + 12, linesHeight } },
        ScrollView { startCorner = { 0, 0 } },
        object "ChatGrid" { position = { -lineWidth / 2 - 10, 0 } },
    },
    object "ChatItem" {
        object "back" { position = { 0, -2 }, Widget { width = lineWidth, height = 20, pivot = { 0, 0.5 } } },
        object "label" {
            Label {
                text = "", fontSize = 16, width = lineWidth, height = 20, pivot = { 0, 0.5 }, fit = "GrowHeight",
                spacing = { 0, 4 }, color = ui.color.text, alignment = "Left", depth = 3,
            },
        },
    },
    object "VoiceSignal" {
        scale = 2, -- code halves it twice
        object "Mark" { Sprite { atlas = ui.atlas, picture = "sound", width = 34, height = 34, depth = 6 } },
        object "Tween" {
            Sprite { atlas = ui.atlas, picture = "sound", width = 34, height = 34, depth = 7, color = ui.color.accent },
            ScaleTween { from = { 1, 1, 1 }, to = { 1.3, 1.3, 1 }, duration = 0.4, style = "PingPong" },
        },
        object "TimeLabel" {
            position = { 24, 0 },
            Label { text = "", fontSize = 32, pivot = { 0, 0.5 }, fit = "GrowFreely", alignment = "Left", depth = 6 },
        },
    },
}

-- The others to speak on, above the button.
local function choice(name, y)
    return object(name) {
        microphone(592, y + 6, 44),
        win.text("Label", 638, y, 74, 56, "", { size = 20, effect = "Outline" }),
    }
end

local banner = win.place(292, 548, 400, 36)
-- The row of a horn: its parts are smaller than they are made.
local function small(name, scale, x, settings)
    return object(name) { position = { x, 0 }, scale = scale, unpack(settings) }
end

return object "ChatUI" {
    ui.panel "main",
    PositionTween { from = { 0, 0, 0 }, to = { 0, -260, 0 }, duration = 0.3, enabled = false }, -- away from the window
    object "chat" {
        object "Click" {
            win.frame("bg", 292, 586, 286, 112, "field", { touch = true }),
        },
        content,
        object "Panel" {
            object "Panel" {
                object "soundpanel" {
                    position = { win.place(584, 622, 60, 60).x, win.place(584, 622, 60, 60).y },
                    Sprite {
                        atlas = ui.atlas, picture = "button_round", width = 60, height = 60, depth = 3,
                        keepColliderFitted = true,
                    },
                    Button { pressedScale = 0.94 },
                    object "MicSprite" {
                        position = { 0, 1 },
                        Sprite { atlas = chat, picture = "mic_world", width = 38, height = 38, depth = 5 },
                    },
                    ui.picture("Plate", { picture = "button_round", width = 30, y = 36, depth = 2 }),
                    ui.picture("jiantou", {
                        picture = "arrow_down", width = 20, y = 38, depth = 6, color = ui.color.accent,
                    }),
                },
                object "soundpanelList" {
                    Panel { depth = 8 }, -- in front of horns
                    win.frame("Back", 584, 494, 136, 120, "tooltip", { depth = 1, touch = true }),
                    choice("soundItem1", 498), choice("soundItem2", 554),
                },
            },
        },
    },
    object "horn" {
        position = { banner.x, banner.y },
        Panel { depth = 4 },
        Widget { width = 388, height = 36 }, -- for the text
        AlphaTween { from = 1, to = 0, duration = 1.5, enabled = false },
        ui.frame("bg", { picture = "row_on", width = 400, height = 36, touch = true }),
        small("namelabel", 0.575, -194, {
            Label {
                text = "", fontSize = 38, color = ui.color.accent, pivot = { 0, 0.5 }, fit = "GrowFreely",
                alignment = "Left", depth = 4,
            },
            object "vipSprite" { Widget { width = 12, height = 12 } },
        }),
        object "text" {
            Panel { depth = 5, clips = true, clipSize = { 400, 36 } },
            object "hornpannelcenter" {},
            small("label", 0.571, 0, {
                PositionTween { enabled = false },
                object "newlabel" {
                    Label { text = "", fontSize = 38, color = ui.color.text, fit = "GrowFreely", depth = 4 },
                },
            }),
        },
    },
    object "sys" {
        win.frame("bg", 292, 508, 300, 36, "field", { color = ui.color.plate, touch = true }),
        win.text("label", 304, 508, 276, 36, ""),
    },
    object "TipsWindow" {
        win.plate("Back", 604, 488, 112, 76), win.picture("Mark", 644, 494, 32, "sound", { color = ui.color.accent }),
        win.text("TimerLabel", 604, 530, 112, 30, "", { align = "Center" }),
    },
    object "ReadBar" {
        win.plate("Back", 538, 440, 204, 52),
        win.text("ContentDesc", 546, 444, 188, 26, "", { align = "Center", size = 20 }),
        win.bar("ReadSlider", 546, 472, 188, 14, 0, ui.color.accent),
    },
}
