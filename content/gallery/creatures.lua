local ui = include "ui/parts.part"
local page = include "gallery/page.part"

-- A few rows stand for all entries; the script says what each shows.
local function rows(width)
    local result = {}
    for i = 1, 13 do
        result[i] = object("Row" .. i) {
            position = { 0, -40 * i },
            Sprite {
                atlas = "ui", picture = "row", kind = "Sliced", width = width, height = 37, depth = 2,
                keepColliderFitted = true,
            },
            Button { pressedPicture = "row_on", pressedColor = "FFFFFF" },
            DragScroll {},
            ui.frame("Mark", { picture = "row_on", width = width, height = 37, depth = 3, active = false }),
            ui.text("Text", { text = "", x = 12 - width / 2, width = width - 20, height = 22, align = "Left", size = 17, depth = 4 }),
        }
    end
    return result
end

local function list(name, width)
    return ui.scroll(name, {
        width = width, height = 372, y = -218,
        object "Rows" {
            position = { 0, 161 },
            RecyclingList { itemSize = 40 },
            unpack(rows(width - 34)),
        },
    })
end

-- One of many, chosen with two arrows.
local function choice(name, y)
    return object(name) {
        position = { 0, y },
        Widget { width = 380, height = 48 },
        ui.button("Back", { icon = "arrow_left", width = 52, height = 46, x = -160 }),
        ui.text("Text", { text = "", size = 19, width = 250, height = 26 }),
        ui.button("Next", { icon = "arrow_right", width = 52, height = 46, x = 160 }),
    }
end

return page.new("creatures", "Creatures", {
    page.card("View", { 0, 0, 0.54, 1 }, "Drag to turn", {
        ui.picture("Light", { picture = "light", width = 480, height = 480, y = -300, color = "E89F3C3A", depth = 1 }),
        object "Picture" {
            position = { 0, -300 },
            TextureWidget { width = 500, height = 520, depth = 2, keepColliderFitted = true },
        },
    }),
    page.card("Models", { 0.54, 0, 0.79, 0.74 }, "Model", { list("List", 226) }),
    page.card("Clips", { 0.79, 0, 1, 0.74 }, "Clip", { list("List", 188) }),
    page.card("Things", { 0.54, 0.74, 1, 1 }, "In its hands and on its back", {
        choice("Weapon", -64),
        choice("Wings", -114),
    }),
})
