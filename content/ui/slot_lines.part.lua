-- For windows that show a whole box of things, such as bag and bank, which stand side by side.
local win = include "ui/windows.part"
local ui = win.ui
local lines = { win = win, ui = ui }

-- A list of `count` lines for the class SlotLines, of which five are seen. What follows in the settings belongs to the
-- first line, whose slots stand `step` apart from the middle of the first one. `look` may set another height, and the
-- depth of the list's panel.
function lines.list(name, width, count, step, first, look)
    look = look or {}
    local height, slot, lineStep = look.height or 456, 80, 90
    local columns = math.floor((width - slot) / step) + 1
    local left = -step * (columns - 1) / 2
    table.insert(first, 1, Grid { cellWidth = step, cellHeight = lineStep })
    return object(name) {
        Panel { depth = look.depth or 10, clips = true, clipSize = { width, height }, clipSoftness = { 0, 4 } },
        ScrollView { verticalBar = ref "ScrollBar" },
        object "panel" {
            position = { left, (height - slot) / 2 },
            RecyclingList { itemSize = lineStep, minIndex = 1 - count, maxIndex = 0 },
            object "List0"(first),
        },
    }, object "Behind" {
        Widget { width = width, height = height, depth = 1, keepColliderFitted = true },
        DragScroll { view = ref(name) },
    }, object "ScrollBar" {
        position = { width / 2 + 9, 0 },
        Sprite {
            atlas = ui.atlas, picture = "scroll_groove", kind = "Sliced", width = 8, height = height, depth = 2,
        },
        ScrollBar { thumb = ref "Thumb", direction = "TopToBottom" },
        ui.frame("Thumb", { picture = "scroll_thumb", width = 8, height = height, depth = 3 }),
    }
end

function lines.button(name, x, y, width)
    return ui.button(name, win.place(x, y, width, 60, {
        ui.text("label", { text = "", size = 24, width = width - 24, height = 52, y = 1, depth = 3, maxLines = 1 }),
    }))
end

return lines
