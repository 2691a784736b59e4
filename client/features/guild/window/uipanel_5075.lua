-- The guild's window: tabs in a column, and room for a page at their right, from 208 to 1256. Pages are templates of
-- their own; those that lie over another page have a panel with the depth 20.
local win = include "ui/windows.part"
local ui = win.ui

local width, height = 168, 64
local function look(name, picture, color, depth)
    return ui.frame(name, {
        picture = picture, width = width, height = height, depth = depth,
        ui.text("Label", { text = "", color = color, size = 24, width = 152, height = 48, depth = depth + 1, maxLines = 1 }),
    })
end

-- The one that is on hides what it shows otherwise.
local function tab(name, hasFlag)
    return object(name) {
        Widget { width = width, height = height, depth = 2, keepColliderFitted = true },
        Toggle { group = 5075, mark = ref "Select", fadeTime = 0 },
        look("Unselect", "row", "A59169", 2),
        look("Select", "row_on", "FFFFFF", 4),
        hasFlag and ui.picture("Flag", {
            picture = "radio_mark", width = 30, x = 72, y = 20, depth = 6, color = "FF5A3C", active = false,
        }) or nil,
    }
end

return object "GuildUI" {
    ui.panel "windows",
    object "RootWin" {
        win.ground(),
        win.sign("close-btn", 24, 636, "arrow_left"),
    },
    win.group("ToggleList", 108, 124) {
        Grid { limit = 1, cellWidth = width, cellHeight = 72 },
        tab("HallToggle", true), tab "GuildToggle", tab("MemberToggle", true), tab "KuFuToggle", tab "MatchToggle",
    },
}
