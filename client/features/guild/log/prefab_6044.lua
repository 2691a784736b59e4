-- The guild's log. It lies over another page of the guild's window, also over the warehouse.
local win = include "ui/windows.part"
local ui = win.ui

local left, width, step = 232, 1000, 64
local when, what = left + 20, left + 236 -- columns
local page, list = 40, 41                -- depths of panels, above those of the warehouse

return object "GuildLog" {
    Panel { depth = page },
    win.frame("Ground", 200, 80, 1389, 760, "plain", { color = ui.color.ground, depth = -1, touch = true }),
    win.text("Logo", left, 108, 700, 48, "", { size = 30, color = ui.color.accent }),
    win.sign("CloseBtn", 1172, 104, "close"),
    object "bg" {
        object "Sprite" {
            win.text("timeLabel", when, 172, 200, 32, "", { size = 20, color = ui.color.soft }),
            win.text("contentLabel", what, 172, 700, 32, "", { size = 20, color = ui.color.soft }),
        },
    },
    win.frame("Back", left, 208, width, 468, "field", { depth = 2, touch = true, DragScroll { view = ref "scroll" } }),
    win.group("scroll", left + width / 2, 442) {
        Panel { depth = list, clips = true, clipSize = { width - 8, 460 }, clipSoftness = { 0, 6 } },
        ScrollView {},
        object "Grid" { position = { 0, 230 - step / 2 }, Grid { limit = 1, cellWidth = width - 16, cellHeight = step } },
    },
    ui.frame("eventitem", {
        active = false, picture = "row", width = width - 16, height = step - 8, depth = 2, touch = true, DragScroll {},
        ui.text("time", {
            text = "", x = when - left - width / 2, align = "Left", size = 20, color = ui.color.soft, width = 200,
            height = 32, maxLines = 1,
        }),
        ui.text("content", { text = "", x = what - left - width / 2, align = "Left", width = 740, height = 40, maxLines = 1 }),
    }),
}
