-- For developers: the lists, tabs, choices and moving bars that windows are made of, each to be tried by finger. The
-- workbench opens it.
local win = include "ui/windows.part"
local ui = include "ui/lists.part"

local function column(x, y, step, list, make)
    local parts = {}
    for i, words in ipairs(list) do parts[i] = make(i, x, y + step * (i - 1), words) end
    return unpack(parts)
end

local function card(name, x, y, width, height, words, parts)
    local body = {
        ui.frame("Frame", win.place(x, y, width, height, { picture = "panel", depth = 0 })),
        win.heading("Heading", x + 20, y + 16, width - 40, words),
    }
    for _, part in ipairs(parts) do body[#body + 1] = part end
    return object(name)(body)
end

-- What the player did there.
local function answer(x, y, width)
    return win.text("Answer", x, y, width, 30, "", { size = 20, color = ui.color.soft })
end

-- --- Page 1 ---

local radio = card("Radio", 216, 96, 336, 292, "Always one", {
    object "Options" {
        UIRadioButton { m_CheckBoxArr = { ref "Radio/Options/1", ref "Radio/Options/2", ref "Radio/Options/3" } },
        column(236, 160, 64, { "Sword", "Bow", "Staff" }, function(i, x, y, words)
            return ui.option(tostring(i), x, y, 296, 56, "radio", words, { Toggle { mark = ref "Mark" } })
        end),
    },
    answer(236, 350, 296),
})

local checks = card("Checks", 568, 96, 336, 292, "One or none", {
    object "Options" {
        column(588, 160, 64, { "Rain", "Snow", "Fog" }, function(i, x, y, words)
            return ui.option(tostring(i), x, y, 296, 56, "check", words, {
                UICheckBoxColor {
                    checkLabel = ref "Text", checkSprite = ref "Mark", option = true, optionCanBeNone = true,
                    startsChecked = i == 1, SelectText = words .. " falls", NormalText = words,
                    SelectFontColor = ui.color.accent, NormalFontColor = ui.color.soft,
                },
            })
        end),
    },
    answer(588, 350, 296),
})

local pictures = card("Pictures", 920, 96, 336, 292, "Pictures", {
    object "Options" {
        UISpriteGroup {
            m_PressSpriteName = "row_on",
            m_GOArray = { ref "Pictures/Options/1", ref "Pictures/Options/2", ref "Pictures/Options/3" },
        },
        column(940, 160, 64, { "North", "East", "South" }, function(i, x, y, words)
            return ui.frame(tostring(i), win.place(x, y, 296, 56, {
                picture = "row", depth = 2, touch = true,
                ui.text("Text", { text = words, color = ui.color.soft, width = 276, height = 32, maxLines = 1 }),
            }))
        end),
    },
    answer(940, 350, 296),
})

-- The client fills the list with the levels of its tables.
local levels = card("Levels", 216, 404, 336, 292, "Pick up from", {
    ui.frame("Popup", win.place(236, 468, 296, 56, {
        picture = "field", depth = 2, touch = true,
        Button { pressedColor = "FFFFFF" },
        PopupList {},
        ui.text("Label", { text = "All levels", x = -130, align = "Left", width = 220, height = 32, maxLines = 1 }),
        ui.picture("symbol", { picture = "arrow_right", width = 26, x = 120, depth = 3, color = ui.color.accent }),
        ui.frame("list-item", {
            picture = "bg2", width = 280, height = 52, depth = 2, touch = true, active = false,
            DragScroll {},
            ui.text("Label", { text = "", width = 260, height = 32, maxLines = 1 }),
        }),
        object "listpanel" {
            position = { 0, -216 },
            Panel { depth = 40 },
            ui.frame("Back", { picture = "tooltip", width = 312, height = 136, y = 127, depth = 1, touch = true }),
            object "listbg" {
                Panel { depth = 41, clips = true, clipCenter = { 0, 127 }, clipSize = { 296, 110 } },
                ScrollView {},
            },
        },
    })),
})

local held = card("Held", 568, 404, 336, 292, "Hold it", {
    ui.button("Hold", win.place(588, 468, 296, 60, { text = "Charge", RepeatButton {} })),
    win.text("Charge", 588, 536, 296, 40, "0", { size = 30, align = "Center", color = ui.color.accent }),
    ui.slider("Slider", win.place(608, 600, 256, 40, { value = 0.5, UISliderHelp {} })),
    answer(588, 650, 296),
})

-- The client keeps no such settings itself, so it starts at 0 and has nothing to choose from.
local setting = card("Setting", 920, 404, 336, 292, "Potion, and when", {
    ui.slider("Slot", win.place(940, 572, 296, 56, {
        SliderInfoUI { m_settingFlag = "HpSetting", m_itemType = "MedicineHpContinue" },
        ui.frame("Frame", { picture = "slot", width = 80, height = 80, y = 84, depth = 2 }),
        ui.picture("Sprite", {
            picture = "", width = 66, y = 84, depth = 3, touch = true,
            ui.text("num", { text = "", size = 20, x = 32, y = -24, align = "Right", depth = 5, effect = "Outline" }),
        }),
    })),
    object "tipBox" { active = false },
    win.text("Answer", 940, 640, 296, 30, "0 of 100", { size = 20, align = "Center", color = ui.color.soft }),
})

-- --- Page 2 ---

local function entry(name, width)
    return ui.frame(name, {
        picture = "row", width = width, height = 64, depth = 2, touch = true,
        DragScroll {},
        ui.text("Rank", { text = "", size = 20, color = ui.color.soft, x = 76 - width / 2, align = "Right", width = 60, height = 28 }),
        ui.text("Name", { text = "", x = 92 - width / 2, align = "Left", width = width - 190, height = 32 }),
        ui.text("Power", { text = "", x = width / 2 - 16, align = "Right", width = 84, height = 32, color = ui.color.accent }),
    })
end

local list = object "Players" {
    ui.longList("Entries", 216, 160, 424, 536, { step = 72, row = entry }),
    column(216, 96, 0, { "1000 rows", "3 rows", "1 row" }, function(i, x, y, words)
        return ui.tab("Count" .. i, x + 144 * (i - 1), y, 136, 56, words)
    end),
}

local items = card("Items", 672, 96, 584, 292, "Copies of one item", {
    object "Table" {
        position = { 56, 190 },
        Table { columns = 6, padding = { 4, 0 } },
        GridTool { m_Item = ref "Item", m_NeedClick = true, m_SelectObjName = "Chosen", m_UnSelectObjName = "Free", m_DlayTime = 0.15 },
        object "Item" {
            Widget { width = 80, height = 80, depth = 2, keepColliderFitted = true },
            ui.slot("Free", { icon = "gem" }),
            object "Chosen" { active = false, ui.slot("Slot", { icon = "gem", rarity = 4 }) },
        },
    },
    ui.button("All", win.place(692, 308, 264, 60, { text = "All at once" })),
    ui.button("Each", win.place(972, 308, 264, 60, { text = "One by one" })),
})

local numbers = card("Numbers", 672, 404, 584, 292, "Bars and numbers", {
    win.bar("Bar", 692, 476, 544, 20, 0.5),
    object "Run" { TweenProgress { enabled = false, playTime = 0.8 } },
    object "Number" {
        position = { 964 - 640, 360 - 584 },
        scale = { 1.6, 1.6, 1 },
        MeshText { uiAtlas = ui.atlas, Text = "12345", Xfloat = 4, depth = 3 },
    },
    ui.button("Gain", win.place(692, 616, 264, 60, { text = "Gain 1.5 levels" })),
    ui.button("Count", win.place(972, 616, 264, 60, { text = "Another number" })),
})

-- --- Page 3 ---

local function frame(i)
    local name = "Frame" .. i
    return object(name) {
        position = { 60 * i - 60, 60 - 50 * i },
        active = false,
        Panel { depth = 20 },
        XDefaultFrame { ButtonExit = ref "Close", TabCollider = { ref "Tab" } },
        ui.frame("Ground", { picture = "window", width = 468, height = 308, depth = 1, touch = true }),
        ui.frame("Tab", {
            picture = "row", width = 344, height = 56, x = -32, y = 104, depth = 2, touch = true,
            BoxCollider {},
            ui.text("Label", { text = "Frame " .. i, size = 24, depth = 3, width = 300, height = 36 }),
        }),
        ui.button("Close", { icon = "close", x = 178, y = 104, width = 60, height = 56, depth = 2 }),
        ui.text("Text", { text = "Tap my title: I come to the front.", width = 380, height = 60, y = 10, maxLines = 2 }),
    }
end

local frames = object "Frames" {
    ui.button("Open", win.place(216, 636, 264, 60, { text = "Open all" })),
    ui.button("Front", win.place(496, 636, 264, 60, { text = "Close the front one" })),
    frame(1), frame(2), frame(3),
}

-- --- Page 4 ---

local stick = card("Stick", 216, 96, 336, 600, "Drag the stick", {
    object "Stick" {
        position = { 384 - 640, 360 - 300 },
        Widget { width = 208, height = 208, keepColliderFitted = true },
        UIJoystick { joystickName = "Stick", radius = 100, bg = ref "Ground", thumb = ref "Thumb" },
        ui.picture("Ground", { picture = "stick", width = 208, depth = 2 }),
        ui.picture("Thumb", { picture = "stick_knob", width = 84, depth = 3 }),
    },
    win.text("Axis", 236, 470, 296, 32, "", { align = "Center" }),
    win.text("Angle", 236, 510, 296, 32, "", { align = "Center", color = ui.color.soft }),
    ui.button("Lock", win.place(236, 616, 296, 60, { text = "Lock it" })),
})

local function line(i)
    return object("Line" .. i) {
        active = false,
        Label {
            text = "", fontSize = 22, width = 296, height = 24, color = ui.color.text, depth = 4, fit = "Shrink", maxLines = 1,
        },
        TweenLabel { Label = ref("Line" .. i), OriPos = { 736 - 640, 360 - 296, 0 } },
    }
end

local messages = card("Messages", 568, 96, 336, 292, "Messages", {
    line(1), line(2), line(3),
    ui.button("Say", win.place(588, 308, 296, 60, { text = "Say something" })),
})

local blink = card("Blink", 920, 96, 336, 292, "Colours", {
    ui.picture("Heart", win.place(1040, 160, 96, 96, {
        picture = "heart", depth = 3, color = ui.color.good,
        TweenColorEx { enabled = false, from = ui.color.good, to = "FFFFFF", ["repeat"] = 6, duration = 1 },
    })),
    ui.button("Blink", win.place(940, 308, 296, 60, { text = "Blink" })),
})

local chat = card("Chat", 568, 404, 336, 292, "Chat", {
    ui.scroll("View", {
        x = 736 - 640, y = 360 - 540, width = 296, height = 144, bar = false,
        object "Rows" { position = { 0, 68 }, ChatGrid {} },
    }),
    object "Row" {
        active = false,
        ui.frame("back", { picture = "row", width = 280, height = 44, depth = 2, touch = true, DragScroll {} }),
        ui.text("Text", { text = "", size = 20, width = 256, depth = 3 }),
    },
    ui.button("Write", win.place(588, 620, 296, 60, { text = "Write" })),
})

local function mapPage(name, words)
    return object(name) {
        ui.text("Words", { text = words, size = 30, y = 40 }),
        ui.button("world-btn", { text = "World", width = 140, x = -78, y = -70 }),
        ui.button("area-btn", { text = "Here", width = 140, x = 78, y = -70 }),
    }
end

local map = card("Map", 920, 404, 336, 292, "Two pages", {
    object "Pages" {
        position = { 1088 - 640, 360 - 576 },
        UWorldPanelUI {},
        mapPage("worldmapshow", "The whole world"),
        mapPage("Container", "Willowford"),
        object "closeBtn" { active = false }, -- it leads to the main screen
    },
})

-- --- Page 5 ---

-- Each card calls functions of LuaStaticTools, as the game's scripts do.
local questions = card("Questions", 216, 96, 336, 292, "Questions", {
    ui.button("One", win.place(236, 160, 296, 60, { text = "With one answer" })),
    ui.button("Two", win.place(236, 232, 296, 60, { text = "With two answers" })),
    answer(236, 330, 296),
})

local bars = card("Bars", 568, 96, 336, 292, "Bars that run", {
    win.bar("Bar", 588, 176, 296, 20, 0.3),
    answer(588, 212, 296),
    ui.button("Run", win.place(588, 260, 296, 52, { text = "Two levels on" })),
    ui.button("Empty", win.place(588, 320, 296, 52, { text = "Empty it" })),
})

local turns = card("Turns", 920, 96, 336, 292, "Turns", {
    ui.picture("Sword", win.place(1028, 164, 120, 120, { picture = "sword", depth = 3 })),
    ui.button("Turn", win.place(940, 308, 296, 60, { text = "Turn it" })),
})

local bits = card("Bits", 216, 404, 336, 292, "32 bits", {
    win.text("Number", 236, 476, 296, 40, "1", { size = 30, align = "Center", color = ui.color.accent }),
    ui.button("Left", win.place(236, 544, 140, 60, { icon = "arrow_left" })),
    ui.button("Right", win.place(392, 544, 140, 60, { icon = "arrow_right" })),
    ui.button("Invert", win.place(236, 616, 296, 60, { text = "Turn all over" })),
})

local effects = card("Effects", 568, 404, 336, 292, "The size of effects", {
    object "Fountain" {
        position = { 736 - 640, 360 - 600 },
        object "Water" {
            rotation = { -90, 0, 0 },
            ParticleSystem {
                material = "effects/sparks", rate = 60, spread = 14, gravity = 0.1, inWorld = false,
                startLifetime = 1.4, startSpeed = 0.7, startSize = 0.05, variety = 0.3,
                startColor = "BFE8FF", endColor = "4A80FF00",
            },
        },
    },
    ui.button("Grow", win.place(588, 616, 140, 60, { text = "Larger" })),
    ui.button("Vanish", win.place(744, 616, 140, 60, { text = "Gone" })),
})

local gifts = card("Gifts", 920, 404, 336, 292, "Gifts", {
    win.text("Words", 940, 464, 296, 64, "Nothing is paid here. The log tells each step of the order.", {
        size = 20, color = ui.color.soft, maxLines = 2,
    }),
    ui.toggle("Open", { look = "switch", text = "The shop is open", x = 940 - 640, y = 360 - 572, room = 220 }),
    ui.button("Order", win.place(940, 616, 296, 60, { text = "Order ingots", icon = "masonry_icon" })),
})

-- --- Page 6 ---

-- A clearing to stand in, far below whatever place the player is in. It is as large as the world: below the root of all
-- windows a unit is a pixel.
local clearing = object "Clearing" {
    position = { 0, -90000 }, scale = 360,
    UIRefItemRoot {
        m_refItemObjArr = {
            "gallery/figures/wanderer", "scenemodel/scenemodel_61004", "scenemodel/scenemodel_61007",
            "scenemodel/scenemodel_61011", "scenemodel/scenemodel_61031",
        },
    },
    object "Ground" {
        position = { 0, -0.01, 0 }, scale = { 24, 1, 24 },
        MeshRenderer { mesh = "effects/parts:disc", material = "scenery/meadow" },
    },
    object "Eye" {
        position = { 0, 1.7, 0 },
        RotationTween { to = { 0, 360, 0 }, duration = 24, style = "Loop" },
        Camera { fieldOfView = 42, nearClip = 0.1, farClip = 60, layers = 1, depth = -1, background = "1C2140" },
        object "Sky" {
            position = { 0, 4, 50 }, scale = 64,
            MeshRenderer { mesh = "scenery/plate", material = "scenery/sky" },
        },
    },
    object "Way" {
        RotationTween { to = { 0, 360, 0 }, duration = 40, style = "Loop" },
        object "Figure" { position = { 0, 0, 7 }, rotation = { 0, 90, 0 }, object "Head" { position = { 0, 2.5, 0 } } },
    },
}

local boards = object "Boards" {
    object "Board" {
        SimpleHead {}, -- the first component is what `SelfHead` finds
        Panel { depth = -1 },
        UIFollowTarget { target = ref "Clearing/Way/Figure/Head", gameCamera = ref "Clearing/Eye", SelfHead = ref "Board" },
        ui.text("Name", { text = "Corwen", size = 22, y = 24, effect = "Outline" }),
        ui.bar("Life", { value = 0.7, width = 120, height = 12 }),
    },
    win.card("Note", 216, 612, 560, 84),
    win.text("Words", 240, 630, 512, 48, "The board stays above the head, and goes with it. Drag to look around.", {
        size = 20, color = ui.color.soft, maxLines = 2,
    }),
    ui.button("Rest", win.place(796, 624, 220, 60, { text = "Stand still" })),
}

return object "Widgets" {
    ui.panel "windows",
    ui.picture("Ground", { picture = "plain", width = 3000, height = 2000, color = ui.color.ground, depth = -2, touch = true }),
    win.text("Title", 24, 20, 500, 48, "Widgets", { size = 32, color = ui.color.accent }),
    win.sign("Close", 1196, 16, "close"),
    object "Tabs" {
        column(24, 96, 72, { "Choices", "Lists", "Frames", "Motion", "Scripts", "Boards" }, function(i, x, y, words)
            return ui.tab(tostring(i), x, y, 168, 64, words)
        end),
    },
    object "Page1" { radio, checks, pictures, levels, held, setting },
    object "Page2" { list, items, numbers },
    object "Page3" { frames },
    object "Page4" { stick, messages, blink, chat, map },
    object "Page5" { questions, bars, turns, bits, effects, gifts },
    object "Page6" { clearing, boards },
}
