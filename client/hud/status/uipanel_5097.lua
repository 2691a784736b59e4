-- What stands at the lower edge and above it. All tips share one place, but for those of teams; all progress bars do,
-- since one does one thing at a time.
local win = include "ui/windows.part"
local ui = win.ui
win.hang "Bottom"

local function tip(name, file, x, part) return win.round(name, x or 652, 626, 56, file, { active = false, part }) end

-- Who would like to trade, for some seconds; between the microphone's arrow and the buttons beside the skills.
local trader = ui.text("Trader", {
    text = "", size = 20, x = -20, y = 44, align = "Left", depth = 8, markup = false,
    object "Back" {
        Sprite {
            atlas = ui.atlas, picture = "field", kind = "Sliced", height = 26, depth = 7,
            leftEdge = { target = ref "Trader", offset = -8 }, rightEdge = { target = ref "Trader", share = 1, offset = 8 },
        },
    },
    AlphaTween {
        from = 1, to = 0, duration = 8, enabled = false,
        curve = { keys = { { time = 0, value = 0 }, { time = 0.9, value = 0 }, { time = 1, value = 1 } } },
    },
})

-- A bar with its text above it.
local function progress(name)
    return object(name) {
        ui.bar("slider", win.place(546, 472, 188, 14, {
            active = false,
            ui.plate("Back", { width = 204, height = 52, y = 13 }),
            ui.text("label", { text = "", size = 20, width = 188, height = 26, y = 22, depth = 6 }),
        })),
    }
end

-- What he does by himself.
local function mark(name, depth, parts)
    return object(name) {
        active = false,
        ui.plate("Back", win.place(292, 484, 240, 44, { depth = depth })),
        win.text("Label", 308, 484, 168, 44, "", { size = 20, depth = depth + 1 }),
        unpack(parts),
    }
end

local tens = {}
for i = 1, 10 do
    tens[i] = ui.picture("ten" .. i, { picture = "plain", x = 33 * i - 166, width = 2, height = 8, depth = 5 })
end

local net = { 425 - 640, 720 - 709.5 }

return object "Status" {
    ui.panel "main",
    tip("EmailTip", "scroll"), tip("DealTip", "hand", 652, trader), tip("MedicinalTip", "potion_red"),
    tip("UseExpJadeTip", "star"), tip("MiningTip", "gem"), tip("ToDigMineTip", "gem"), tip("GuildApply", "shield"),
    tip("FigthEncourge", "fire"), tip("GuildWarOpenTip", "emblem"), tip("GuildWelcomeTip", "heart"),
    tip("CompoundTip", "gear"), tip("LogoutExpTip", "house"),
    tip("ApplyJoinTeam", "person", 712), tip("RecvJoinTeam", "plus", 772),
    win.round("GiftTip", 652, 626, 56, "bag", {
        active = false,
        ui.text("Label", { text = "", size = 18, y = -20, effect = "Outline", depth = 6 }),
    }),
    win.round("GatherIcon", 824, 506, 92, "herb", { active = false, word = "", within = true }),
    win.round("TowerIcon", 724, 506, 92, "shield", { active = false, word = "", within = true }),
    mark("autopath", 0, { win.round("sheet", 480, 478, 56, "scroll") }),
    -- It hides the other one: who fights by himself also walks by himself.
    mark("autofight", 11, { win.frame("Ground", 296, 488, 232, 36, "plain", { depth = 10, color = "7A6A5C" }) }),
    progress "gather", progress "returnCity",
    object "exp" {
        win.plate("Back", 292, 699, 626, 21),
        ui.bar("expbar_bg", win.place(500, 703, 330, 14, {
            color = ui.color.good, thumb = ref "Thumb",
            object "point1"(tens),
            ui.picture("Thumb", { picture = "light", width = 22, depth = 6 }),
        })),
        win.text("exp_label", 834, 699, 78, 21, "", { size = 18, align = "Right" }),
    },
    object "systeminfo" {
        win.text("time", 302, 699, 76, 21, "", { size = 18 }),
        ui.text("Fps", { text = "", size = 18, active = false }), -- for developers
        win.bar("dianliang", 380, 703, 28, 14, 0, ui.color.text),
        win.frame("Pole", 408, 707, 3, 6, "plain", { color = ui.color.soft }),
        ui.picture("wifisprite", { picture = "wifi", width = 19, color = ui.color.text, x = net[1], y = net[2] }),
        object "4gsprite" {
            position = net,
            Sprite {
                atlas = ui.atlas, picture = "signal", kind = "Filled", width = 19, height = 19, depth = 4,
                color = ui.color.text,
            },
            ui.picture("Ground", { picture = "signal", width = 19, color = ui.color.text, alpha = 0.3 }),
        },
        win.text("qiangdu", 438, 699, 58, 21, "", { size = 18 }),
    },
}
