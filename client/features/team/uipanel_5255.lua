-- The tabs of quests and team, above the quests, and the arrow that pushes them all aside.
local win = include "ui/windows.part"
local ui = win.ui
win.hang "Left"

local function tab(x, label, isLit)
    local middle = win.place(x, 122, 142, 46)
    return BoxCollider { center = { middle.x, middle.y, 0 }, size = { 142, 54, 0 } }, Button {},
        win.frame("unselect", x, 122, 142, 46, "row", { active = not isLit }),
        win.frame("select", x, 122, 142, 46, "row_on", { active = isLit }),
        win.text(label, x, 122, 142, 46, "", { align = "Center" })
end

return object "Task2TeamUI" {
    ui.panel "main",
    -- All of it stays in its place while code turns to one or moves them, so nothing here has a place of its own.
    object "task_button" {
        PositionTween { from = { 0, 0, 0 }, to = { -300, 0, 0 }, enabled = false },
        win.plate("Back", 12, 118, 288, 54),
        object "team_button" { tab(158, "team_label", false) },
        win.round("task_icon", 304, 122, 46, "arrow_left", { BoxCollider { size = { 60, 60, 0 } } }),
        tab(12, "task_label", true),
    },
    object "arrow" {
        win.picture("icontip", 284, 112, 30, "radio_mark", { depth = 7, color = "FF5A3C", active = false }),
    },
}
