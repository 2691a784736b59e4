local win = include "ui/windows.part"
local ui = win.ui
win.hang "Right"

return object "News" {
    ui.panel "windows",
    ui.scroll("List", win.place(956, 180, 300, 400, {
        object "Grid" { position = { 0, 158 }, Grid { cellWidth = 270, cellHeight = 68, limit = 1 } },
    })),
    object "Row" {
        active = false,
        Sprite { atlas = ui.atlas, picture = "row", kind = "Sliced", width = 266, height = 60, depth = 2, keepColliderFitted = true },
        Button { pressedPicture = "row_on", pressedColor = "FFFFFF" },
        DragScroll {},
        ui.text("Name", { text = "", size = 22, x = -118, width = 236, height = 32, align = "Left", depth = 4 }),
    },
    win.sign("Close", 1196, 116, "close"),
}
