-- What guilds have given for the guild war, beside the tabs of the guild's window. The script makes a row for each.
local win = include "ui/windows.part"
local ui = win.ui
local soft = ui.color.soft

local left, top, width = 208, 92, 1048
local row, step, listTop, listHeight = 60, 64, 176, 440

local function heading(name, x, size, align)
    return win.text(name, x, 136, size, 32, "", { size = 20, color = soft, align = align })
end

return object "GuildWarRanks" {
    ui.panel "windows",
    win.text("Next", left, top, width, 40, "", { size = 24, color = ui.color.accent }),
    heading("Rank", left + 24, 100), heading("Guild", left + 140, 500), heading("Given", left + 760, 260, "Right"),
    win.text("None", left, 300, width, 60, "", { size = 24, align = "Center", color = soft }),
    win.group("Scroll", left + width / 2, listTop + listHeight / 2) {
        Panel { depth = 1, clips = true, clipSize = { width, listHeight } },
        ScrollView {},
        object "Grid" { position = { 0, (listHeight - row) / 2 }, Grid { limit = 1, cellWidth = width, cellHeight = step } },
    },
    object "Row" {
        active = false,
        ui.frame("Back", { picture = "row", width = width, height = row, depth = 0, touch = true, DragScroll {} }),
        ui.text("Rank", { text = "", x = 24 - width / 2, align = "Left", width = 100, height = 40, depth = 2 }),
        ui.text("Guild", { -- a name that players gave
            text = "", x = 140 - width / 2, align = "Left", width = 500, height = 40, depth = 2, maxLines = 1, markup = false,
        }),
        ui.text("Given", { text = "", x = 1020 - width / 2, align = "Right", width = 260, height = 40, depth = 2 }),
    },
    win.text("Own", left, 632, 560, 60, "", { maxLines = 2 }),
    win.button("Give", 786, 632, 222, 60, ""),
    win.gold("SignUp", 1016, 628, 240, ""),
}
