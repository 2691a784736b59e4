-- Rows about the place: one page of them for lists that lead somewhere, and a plain one. Code copies "LabelItem" for
-- each row and names the copy.
local win = include "ui/windows.part"
local ui = win.ui
win.hang "Left"

local left, top, width = 12, 172, 288
local head, step = 52, 57 -- the title, and from row to row
local rows = 248 - head - 4

local header = win.place(left, top, width, head)

-- Where they scroll; the grid stands on the middle of the first one.
local function list(name, y)
    local middle = win.place(left, y, width, rows)
    return object(name) {
        position = { middle.x, middle.y },
        Panel { depth = 10, clips = true, clipSize = { width, rows } },
        ScrollView {},
        object "Grid" {
            position = { 0, rows / 2 - (step - 3) / 2 },
            Grid { cellWidth = width, cellHeight = step, limit = 1 },
        },
    }
end

local function title(y, height)
    return ui.text("title", {
        text = "", x = 12 - width / 2, y = y, align = "Left", width = width - 64, height = height, depth = 6, color = ui.color.accent,
    })
end

return object "RightActivityPanelUI" {
    ui.panel "main",
    object "MsgPanel" {
        active = false,
        object "title_Click" {
            position = { header.x, header.y }, Widget { width = width, height = head, keepColliderFitted = true },
            ui.plate("Back", { width = width, height = head }), title(12, 28),
            ui.picture("fold", { picture = "arrow_down", width = 26, x = width / 2 - 24, depth = 6, color = ui.color.accent }),
        },
        object "win" {
            object "content" {
                list("content_Scroll", top + head + 4),
                object "Tip" { win.text("Label", left + 12, top + 24, width - 64, 26, "", { size = 20, color = ui.color.soft }) },
                object "LabelItem" {
                    active = false, Widget { width = width, height = step - 3, depth = 1, keepColliderFitted = true }, DragScroll {},
                    ui.frame("item", { picture = "popitem-normal", width = width, height = step - 3, depth = 1, color = ui.color.plate }),
                    ui.text("Name", { text = "", x = 12 - width / 2, y = 13, align = "Left", width = width - 24, height = 28, depth = 6 }),
                    ui.text("Level", { text = "", size = 20, x = 12 - width / 2, y = -14, align = "Left", width = 80, height = 26, depth = 6 }),
                    ui.text("State", { text = "", size = 20, x = width / 2 - 12, y = -14, align = "Right", width = 176, height = 26, depth = 6 }),
                },
            },
        },
    },
    object "littleBg-0" {
        active = false,
        win.plate("Back", left, top, width, head - 8),
        win.text("title", left + 12, top, width - 24, head - 8, "", { color = ui.color.accent }),
        list("scroll", top + head - 4),
    },
}
