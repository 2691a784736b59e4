-- Lists, tabs and choices for windows, in rectangles of a screen of 1280 × 720 as `win.place` takes them:
--
--   local ui = include "ui/lists.part"
local win = include "ui/windows.part"
local ui = win.ui

-- A tab for LeftPageItem or TopPageItem, which light it.
function ui.tab(name, x, y, width, height, words)
    return ui.frame(name, win.place(x, y, width, height, {
        picture = "row", depth = 2, touch = true,
        object "label" {
            ui.text("Label", { text = words, size = 24, width = width - 16, height = height - 12, depth = 3, maxLines = 1 }),
        },
    }))
end

-- Something to choose by a tap anywhere on it: `look` is "radio" or "check". Its component follows in `settings`, and
-- finds its "Mark" and "Text".
function ui.option(name, x, y, width, height, look, words, settings)
    settings = win.place(x, y, width, height, settings)
    settings.picture, settings.depth, settings.touch = "row", 2, true
    local left = 34 - width / 2
    for _, part in ipairs {
        ui.picture("Box", { picture = look == "radio" and "radio" or "check_box", width = 32, x = left, depth = 3 }),
        ui.picture("Mark", { picture = look == "radio" and "radio_mark" or "check_mark", width = 32, x = left, depth = 4 }),
        ui.text("Text", { text = words, x = left + 30, align = "Left", width = width - 80, height = 32, depth = 3, maxLines = 1 }),
    } do settings[#settings + 1] = part end
    return ui.frame(name, settings)
end

-- A list of any length, with buttons beside it that show whether more entries lie beyond its ends and lead there.
-- `row` makes one of its rows, which the script fills; `step` is the distance between two of them.
function ui.longList(name, x, y, width, height, settings)
    local rows = { UIRecycleListExtend { itemSize = settings.step } }
    for i = 1, math.ceil(height / settings.step) + 2 do rows[i + 1] = settings.row("Row" .. i, width - 76) end
    local middle = win.place(x, y, width - 68, height)
    local edge = (width - 68) / 2
    return object(name) {
        position = { middle.x, middle.y },
        ui.frame("Back", { picture = "field", width = width - 68, height = height, touch = true, DragScroll { view = ref "View" } }),
        object "View" {
            Panel { depth = 10, clips = true, clipSize = { width - 76, height - 8 }, clipSoftness = { 0, 6 } },
            ScrollView {},
            object "List" (rows),
        },
        ui.button("Before", {
            icon = "arrow_up", width = 60, height = 56, x = edge + 38, y = height / 2 - 28,
            click = call("View/List", "ScrollLeft"),
        }),
        ui.button("After", {
            icon = "arrow_down", width = 60, height = 56, x = edge + 38, y = 28 - height / 2,
            click = call("View/List", "ScrollRight"),
        }),
    }
end

return ui
