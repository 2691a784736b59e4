-- Over people. Code sets the heights of all parts.
local boards = include "ui/boards.part"
local ui = boards.ui

return object "NpcHead" {
    boards.text("Name", { color = ui.color.accent, pivot = { 0.5, 0.7 }, depth = boards.depth.text }),
    boards.text("NickName", { color = ui.color.soft, pivot = { 0.5, 0.2 } }),
    boards.picture("Title", { width = 124, height = 30, pivot = { 0.5, 0 } }),
    boards.picture("Sprite", { width = 40, pivot = { 0.5, 0.3 } }),
}
