-- Over a gate.
local boards = include "ui/boards.part"
local ui = boards.ui

return object "TransHead" {
    boards.text("Name", {
        y = 16, color = ui.color.accent, depth = boards.depth.text,
        boards.picture("NameBg", {
            picture = "plate", kind = "Sliced", width = 120, height = 34,
            left = { target = ref "Name", share = 0, offset = -14 },
            right = { target = ref "Name", share = 1, offset = 14 },
        }),
    }),
}
