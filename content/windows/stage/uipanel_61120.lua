-- For developers: dresses a figure at the place of arrival, tells it any event, and lets a crowd walk about. The
-- workbench opens it.
local win = include "ui/windows.part"
local ui = include "ui/parts.part"

-- One thing to choose: its name, and what is chosen between two arrows.
local function chooser(i, name)
    local y = 84 + 62 * (i - 1)
    return object(name) {
        ui.plate("Back", win.place(944, y, 316, 56)),
        win.text("Kind", 1004, y + 3, 196, 20, name, { size = 16, align = "Center", color = ui.color.soft }),
        win.text("Value", 1004, y + 21, 196, 32, "", { align = "Center" }),
        ui.button("Back1", win.place(946, y + 1, 54, 54, { icon = "arrow_left" })),
        ui.button("Next", win.place(1204, y + 1, 54, 54, { icon = "arrow_right" })),
    }
end

local choosers = {}
for i, name in ipairs { "Body", "Weapon", "Light", "Wings", "Mount", "Clip" } do choosers[i] = chooser(i, name) end

return object "Stage" {
    ui.panel("windows"),
    StageCast {},
    ui.plate("TitleBack", win.place(20, 20, 300, 56)),
    win.text("Title", 40, 30, 260, 36, "Stage", { size = 30, color = ui.color.accent }),
    ui.button("Close", win.place(1204, 20, 56, 56, { icon = "close" })),

    object "Dress" { unpack(choosers) },
    ui.button("Crowd", win.place(944, 464, 154, 60, { text = "Crowd", size = 22 })),
    ui.button("House", win.place(1106, 464, 154, 60, { text = "House", size = 22 })),
    ui.button("Monster", win.place(944, 532, 154, 60, { text = "Monster", size = 22 })),
    ui.button("Fall", win.place(1106, 532, 154, 60, { text = "It falls", size = 22 })),

    ui.scroll("Events", win.place(20, 84, 300, 540, {
        object "Grid" {
            position = { 0, 234 },
            Grid { cellWidth = 260, cellHeight = 60, limit = 1 },
        },
    })),
    object "Row" {
        active = false,
        Sprite { atlas = ui.atlas, picture = "row", kind = "Sliced", width = 262, height = 56, depth = 2, keepColliderFitted = true },
        Button { pressedPicture = "row_on", pressedColor = "FFFFFF" },
        DragScroll {},
        ui.text("Name", { text = "", size = 20, x = -120, y = 10, width = 240, height = 26, align = "Left", maxLines = 1 }),
        ui.text("With", { text = "", size = 16, x = -120, y = -14, width = 240, height = 22, align = "Left", maxLines = 1, color = ui.color.soft }),
    },
    ui.input("Line", win.place(20, 636, 420, 60, { hint = "an event, and what it takes" })),
    ui.button("Post", win.place(448, 636, 110, 60, { text = "Post", size = 22 })),
}
