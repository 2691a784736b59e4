-- All privileges of all levels in one table. Code gives rows and cells their places: 46 and 61 apart, which are more of
-- the screen's units here.
local win = include "ui/windows.part"
local ui = win.ui
local atlas = "uiatlas/uiatlas_62960"
local unit = 1.1

local left, right, top, bottom = 208, 1260, 146, 694 -- of the rows
local cellsRight = 476 -- of a row's middle, which stands 10 to the left of the list's point
local rowWidth, rowHeight = (right - left) / unit, 44
local listX, listY = right - (cellsRight - 10) * unit, top + (182 + rowHeight / 2 + 2) * unit
local titleX, titleY = listX + (321.6 - 235) * unit, 118 + 225.6 * unit
local nameWidth = rowWidth - 12 * 61 - 6
local nameX = cellsRight - rowWidth + nameWidth / 2

local cell = object "vipItem" {
    active = false,
    Sprite { atlas = atlas, picture = "privilege-bg2", kind = "Sliced", width = 60, height = rowHeight, depth = 2 },
    object "selected" { Sprite { atlas = atlas, picture = "check", width = 26, height = 26, depth = 3 } },
    ui.text("title", { text = "", size = 17, width = 56, height = 42, depth = 4, spacing = { 0, 0 }, maxLines = 2, active = false }),
}

local row = object "scrollItem" {
    active = false,
    Widget {
        width = math.floor(rowWidth), height = 46, depth = 0, pivot = { 1 - cellsRight / rowWidth, 0.5 }, keepColliderFitted = true,
    },
    DragScroll {},
    object "privilegename" {
        position = { nameX, -3.3 },
        Sprite { atlas = atlas, picture = "privilege-bg2", kind = "Sliced", width = math.floor(nameWidth), height = rowHeight, depth = 2 },
        ui.text("Label", {
            text = "", size = 19, x = 10 - nameWidth / 2, width = math.floor(nameWidth - 18), height = 42, align = "Left", depth = 4,
            spacing = { 0, 0 }, maxLines = 2,
        }),
    },
}

-- Inside something that stands at a point and is as much larger.
local function at(x, y, originX, originY) return (x - originX) / unit, (originY - y) / unit end
local headX, headY = at((left + right) / 2, 118, titleX, titleY)
local wordX = at(left + 12, 0, titleX, 0)
local clipX, clipY = at((left + right) / 2, (top + bottom) / 2, listX, listY)

return object "welfare-page" {
    active = false,
    cell, row,
    object "title" {
        position = { titleX - 640, 360 - titleY }, scale = unit,
        ui.frame("Ground", { picture = "field", x = headX, y = headY, width = math.floor(rowWidth), height = 46, depth = 1 }),
        object "privilege" {
            ui.text("Label", {
                text = "", size = 21, x = wordX, y = headY, width = math.floor(nameWidth - 16), height = 42, align = "Left",
                color = ui.color.accent, maxLines = 1,
            }),
        },
        object "bg" {
            ui.frame("split", {
                picture = "plain", width = 2, height = 30, x = -352, y = headY, color = ui.color.line, depth = 2, active = false,
            }),
        },
    },
    object "privilege-scroll" {
        position = { listX - 640, 360 - listY }, scale = unit,
        Panel {
            depth = 10, clips = true, clipSize = { rowWidth, (bottom - top) / unit }, clipSoftness = { 0, 4 },
            clipCenter = { clipX, clipY },
        },
        ScrollView {},
    },
    win.sign("close-btn", 24, 636, "arrow_left"),
}
