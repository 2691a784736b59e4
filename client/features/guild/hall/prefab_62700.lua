-- The player's own place in his guild: what happened there, what he is and has given, and ways to all that members do.
local win = include "ui/windows.part"
local sheets = include "ui/sheets.part" (win)
local ui = win.ui
local soft, accent = ui.color.soft, ui.color.accent

local function small(name, x, y, wide, size)
    return win.text(name, x, y, wide, 28, "", { size = size or 20, color = soft })
end

-- --- What members do ---

local step, width, height = 176, 168, 240

-- Code copies the one for the log and gives the copies other pictures and words, as the table XCfgLuaBtnEvent says.
local function way(name, picture)
    return object(name) {
        Sprite { atlas = "uiatlas/uiatlas_62780", picture = picture, width = 112, height = 112, depth = 3 },
        BoxCollider { center = { 0, -16, 0 }, size = { width, height, 0 } },
        Button { pressedScale = 0.96 },
        ui.frame("Back", { picture = "row", width = width, height = height, y = -16, depth = 1 }),
        ui.text("Label", { text = "", size = 24, width = width - 20, height = 36, y = -96, depth = 4, maxLines = 1 }),
    }
end

-- --- What the player gives ---

-- One money: its name and remarks on it, and a number of units between its buttons.
local function money(name, y, picture, remarks)
    return object(name) {
        win.frame("Row", 316, y, 648, 104, "field", { depth = 2 }),
        win.picture("Sign", 332, y + 28, 48, picture),
        win.sign("sub-btn", 592, y + 24, "minus"),
        ui.input("inputlabel", win.place(654, y + 22, 94, 60, { kind = "WholeNumber", limit = 4 })),
        win.text("donatetip2", 750, y + 36, 50, 32, "", { size = 20 }),
        win.sign("add-btn", 804, y + 24, "plus"),
        win.button("max-btn", 872, y + 24, 80, 56, "", { size = 22 }),
        unpack(remarks),
    }
end

-- A line each: the names of title and value.
local function amounts()
    local lines = {
        { "alreadyDonatetitle", "alreadyDonate" }, { "canDonatetitle", "canDonate" }, { "title1", "guildDonate" },
        { "title2", "guildCoin" },
    }
    local parts = {}
    for i, line in ipairs(lines) do
        local y = 362 + 34 * i
        parts[#parts + 1] = small(line[1], 316, y + 2, 300)
        parts[#parts + 1] = win.text(line[2], 624, y, 340, 32, "", { align = "Right" })
    end
    return unpack(parts)
end

local function gifts()
    return sheets.sheet("donate-bg", 720, 568) {
        object "bg" { win.text("juxian", 316, 100, 500, 48, "", { size = 30, color = accent }) },
        win.sign("close-btn", 904, 96, "close"),
        money("donate-coin", 164, "gold_icon", {
            win.text("title", 396, 171, 192, 34, "", { size = 24 }),
            small("donatetip", 396, 204, 192, 18), small("donatebind", 396, 228, 192, 18),
        }),
        money("donate-diamond", 276, "masonry_icon", { win.text("donatetip", 396, 311, 192, 34, "", { size = 24 }) }),
        win.gold("donate-btn", 520, 552, 240, ""),
        amounts(),
    }
end

-- --- The page ---

local function news()
    local settings = win.place(232, 184, 0, 0, { pivot = { 0, 1 }, align = "Left", text = "", spacing = { 0, 18 }, maxLines = 8 })
    settings.width, settings.height, settings.markup = 644, 240, false
    return ui.text("eventLabel", settings)
end

-- Code moves the first two buttons, which stand 56 apart for officers.
local function own()
    return win.group("my-page", 530.5, 176.8) {
        news(),
        win.button("GuideBtn", 824, 104, 56, 56, "?", { size = 28 }),

        win.text("my-info-title", 936, 104, 240, 36, "", { size = 24, color = accent }),
        win.picture("bg2", 1196, 102, 40, "crown", { active = false }),
        small("mypostitle", 936, 150, 150), win.text("mypos", 1086, 148, 150, 32, "", { align = "Right" }),
        small("mycontributetitle", 936, 184, 150), win.text("mycontribute", 1086, 182, 150, 32, "", { align = "Right" }),
        win.button("donate-btn", 936, 235, 300, 54, "", { look = "gold" }), win.button("list-btn", 936, 291, 300, 54, ""),
        win.frame("bg1", 936, 350, 300, 2, "plain", { color = ui.color.line, active = false }),
        win.button("check-btn", 936, 357.4, 300, 54, "", { active = false }),

        sheets.help("NoticePanel", 680, 340),
        gifts(),
    }
end

return object "MyGuildInfo" {
    Panel { depth = 5 },
    win.frame("News", 208, 92, 692, 348, "panel", { depth = -1 }),
    win.text("guild-info-title", 232, 108, 560, 44, "", { size = 26, color = accent }),
    win.frame("Line", 232, 164, 644, 2, "plain", { color = ui.color.line }),
    win.frame("Own", 916, 92, 340, 348, "panel", { depth = -1 }),
    own(),
    win.group("btn-page", 208 + width / 2, 560) {
        Grid { cellWidth = step, cellHeight = height },
        way("roleinfo-btn", "guild_members"), way("event-btn", "guild_log"), way("store-btn", "guild_bank"),
        way("activity-btn", "guild_activities"), way("leave-btn", "guild_leave"),
    },
    sheets.question("leaveguild", 276, {}),
}
