-- A window with a list of goals, which the script fills with copies of one row. With `tabs`, as many filters stand above.
local win = include "ui/windows.part"
local things = include "ui/things.part"
local ui = include "ui/lists.part"

return function(name, tabs)
    local top = tabs and 208 or 140
    local height = 650 - top
    local filters = {}
    for i = 1, tabs or 0 do filters[i] = ui.tab("Tab" .. i, 224 + 208 * (i - 1), 140, 200, 56, "") end
    return win.medium(name, "", {
        object "Tabs"(filters),
        ui.scroll("List", win.place(224, top, 832, height, {
            object "Margin" { position = { 0, height / 2 - 4 }, Widget { width = 2, height = 8 } },
            object "Rows" { position = { 0, height / 2 - 68 }, Grid { limit = 1, cellWidth = 800, cellHeight = 120 } },
        })),
        things.goal("Goal", { active = false }),
        things.slot("Slot", { active = false }),
    })
end
