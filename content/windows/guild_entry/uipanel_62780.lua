-- For developers: parts of the guild's windows that none of them has a place for.
local win = include "ui/windows.part"
local ui = win.ui
local soft = ui.color.soft

local function fact(name, y, title)
    return win.text("Title", 444, y, 150, 36, title, { size = 20, color = soft }), object(name) {
        win.text("Label", 600, y, 430, 36, "", { markup = false }),
    }
end

local function page(name)
    local id, idValue = fact("guild-id", 220, "Number")
    local leader, leaderValue = fact("guild-leader", 264, "Leader")
    local says, saysValue = fact("guild-declaration", 308, "It says")
    return object(name) {
        win.frame("Back", 420, 140, 632, 492, "panel", { depth = -1 }),
        object "title" { object "name" { win.text("Label", 444, 160, 580, 44, "", { size = 28, color = ui.color.accent, markup = false }) } },
        id, idValue, leader, leaderValue, says, saysValue,
        object "condition" { win.text("Label", 444, 400, 580, 36, "Everybody can ask.", { size = 20, color = soft }) },
        object "btn-bg" { win.gold("btn", 784, 540, 240, "Ask to join") },
    }
end

local function tab(name, y, hasFlag)
    return ui.frame(name, win.place(216, y, 188, 64, {
        picture = "row", depth = 2, touch = true,
        object "label" { ui.text("Label", { text = "", size = 24, width = 150, height = 48, depth = 3, maxLines = 1 }) },
        hasFlag and ui.picture("flag", { picture = "radio_mark", width = 30, x = 82, y = 20, depth = 4, color = "FF5A3C" }) or nil,
    }))
end

return object "GuildEntry" {
    ui.panel "windows",
    win.shade("Ground", -6),
    win.frame("Frame", 186, 46, 908, 628, "window", { depth = -5 }),
    win.text("Title", 224, 76, 600, 48, "Parts of guilds", { size = 32, color = ui.color.accent }),
    win.sign("close-btn", 996, 72, "close"),
    tab("Tab1", 140), tab("Tab2", 212), tab("Other1", 496, true), tab("Other2", 568, true),
    page "Page1", page "Page2",
}
