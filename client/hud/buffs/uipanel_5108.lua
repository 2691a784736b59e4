-- The effects that the player is under. A press beside the frame closes it, whatever lies there.
local win = include "ui/windows.part"
local ui = win.ui

local left, top, width, height = 224, 144, 832, 492 -- of the list
local row = 104

return object "BuffUI" {
    ui.panel "windows",
    object "box" { Widget { width = 1898, height = 960, depth = -9, keepColliderFitted = true } },
    win.shade("Ground", -6),
    win.frame("Frame", 186, 46, 908, 628, "window", { depth = -5 }),
    object "insidebox" { Widget { width = 908, height = 628, depth = -4, keepColliderFitted = true } },
    object "other" {
        win.text("title", 224, 76, 600, 48, "", { size = 32, color = ui.color.accent }),
        win.sign("close", 996, 72, "close"),
        win.text("nothing", left, top, width, height, "", { align = "Center", color = ui.color.soft }),
        win.picture("uparrow", 624, 112, 32, "arrow_up", { color = ui.color.accent }),
        win.picture("downarrow", 624, 636, 32, "arrow_down", { color = ui.color.accent }),
        object "Bar" {
            position = { left + width - 5 - 640, 360 - top - height / 2 },
            Sprite {
                atlas = ui.atlas, picture = "scroll_groove", kind = "Sliced", width = 10, height = height, depth = 2,
                keepColliderFitted = true,
            },
            ScrollBar { thumb = ref "Thumb", direction = "TopToBottom" },
            ui.frame("Thumb", { picture = "scroll_thumb", width = 10, height = height, depth = 3 }),
        },
    },
    object "scrollview" {
        position = { left - 640, 360 - top },
        Panel {
            depth = 10, clips = true, clipSize = { width - 24, height }, clipCenter = { (width - 24) / 2, -height / 2 },
        },
        ScrollView { axis = "Vertical", verticalBar = ref "other/Bar" },
        object "grid" {
            position = { (width - 24) / 2, -row / 2 },
            Grid { limit = 1, cellWidth = width - 24, cellHeight = row },
        },
    },
    object "buffitem" {
        ui.frame("Back", { picture = "row", width = width - 24, height = row - 8, depth = 0, touch = true, DragScroll {} }),
        ui.frame("slot", { picture = "slot", width = 80, x = 48 - (width - 24) / 2, depth = 1 }),
        object "icon" {
            position = { 48 - (width - 24) / 2, 0 }, Sprite { width = 66, height = 66, depth = 2 },
        },
        ui.text("title", { text = "", x = 104 - (width - 24) / 2, y = 20, width = 420, height = 32, size = 24, align = "Left" }),
        ui.text("desc", {
            text = "", x = 104 - (width - 24) / 2, y = -18, width = 680, height = 32, size = 20, align = "Left",
            color = ui.color.soft,
        }),
        ui.text("lefttime", {
            text = "", x = (width - 24) / 2 - 20, y = 20, width = 240, height = 32, size = 20, align = "Right",
            color = ui.color.accent,
        }),
    },
}
