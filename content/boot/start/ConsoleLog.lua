-- The developers' window that lists the log: 20 away from the edges of the design.
local ui = include "boot/start/parts.part"
local width, height = 1240, 680

return object "ConsoleLog" {
    Panel { depth = 500 },
    ui.frame("Frame", { picture = "window", width = width + 28, height = height + 28, depth = 0, touch = true }),
    object "Handle" {
        position = { 0, height / 2 - 18 },
        Widget { width = width, height = 36, keepColliderFitted = true },
        ui.text("Title", { text = "Console", size = 19, color = ui.color.accent }),
    },
    ui.scroll("List", {
        width = width - 40, height = height - 110, y = 8, depth = 501,
        object "Entries" {
            position = { 42 - width / 2, height / 2 - 62 },
            Label { fontSize = 16, width = width - 90, fit = "GrowHeight", alignment = "Left", pivot = { 0, 1 }, depth = 2 },
        },
    }),
    ui.button("Clear", { text = "Clear", x = 90 - width / 2, y = 30 - height / 2, width = 130, height = 38 }),
    ui.toggle("Collapse", { text = "Collapse", x = 180 - width / 2, y = 30 - height / 2, room = 100 }),
}
