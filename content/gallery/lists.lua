local ui = include "ui/parts.part"
local page = include "gallery/page.part"

local function chapter(i)
    return object("Chapter" .. i) {
        Sprite {
            atlas = "ui", picture = "row", kind = "Sliced", width = 196, height = 52, depth = 2,
            keepColliderFitted = true,
        },
        Button { pressedPicture = "row_on", pressedColor = "FFFFFF" },
        DragScroll {},
        ui.picture("Icon", { picture = "scroll", width = 34, x = -74, depth = 3 }),
        ui.text("Text", { text = "Chapter " .. i, x = -48, align = "Left", size = 17 }),
    }
end
local chapters = {}
for i = 1, 14 do chapters[i] = chapter(i) end

-- A few rows stand for a thousand players; the script says who is who.
local function player(i)
    return object("Row" .. i) {
        position = { 0, -44 * i },
        Sprite {
            atlas = "ui", picture = "row", kind = "Sliced", width = 278, height = 40, depth = 2,
            keepColliderFitted = true,
        },
        Button { pressedPicture = "row_on", pressedColor = "FFFFFF" },
        DragScroll {},
        ui.text("Rank", { text = "", x = -86, align = "Right", size = 17, color = ui.color.accent }),
        ui.text("Name", { text = "", x = -74, align = "Left", size = 17 }),
        ui.text("Score", { text = "", x = 126, align = "Right", size = 16, color = ui.color.soft }),
    }
end
local players = {}
for i = 0, 13 do players[i + 1] = player(i) end

local things = {
    "sword", "bow", "staff", "shield", "helmet", "ring", "key", "bag", "scroll", "herb", "potion_red", "potion_blue",
    "potion_green", "gem", "coin", "fire", "frost", "lightning", "healing", "blade", "star_fall",
}
local slots = {}
for i, thing in ipairs(things) do
    slots[i] = ui.slot("Slot" .. i, { icon = thing, size = 56, rarity = (i * 7) % 5 + 1, DragScroll {} })
end

-- A table makes its columns as wide as what they hold.
local values = {}
for _, row in ipairs { { "sword", "Strength", "42" }, { "heart", "Patience", "1180" }, { "star", "Luck", "7" } } do
    local name = row[2]
    values[#values + 1] = ui.picture(name .. "Icon", { picture = row[1], width = 20, color = ui.color.accent })
    values[#values + 1] = ui.text(name, { text = name, size = 17 })
    values[#values + 1] = ui.text(name .. "Value", { text = row[3], size = 17, color = ui.color.soft })
end

return page.new("lists", "Lists", {
    page.card("Scroll", { 0, 0, 0.4, 0.72 }, "Scroll view", {
        ui.scroll("View", {
            width = 230, height = 350, y = -216,
            object "Chapters" {
                position = { 0, 142 },
                Grid { cellWidth = 196, cellHeight = 58, limit = 1 },
                unpack(chapters),
            },
        }),
    }),
    page.card("Thousand", { 0.4, 0, 1, 0.72 }, "A thousand rows", {
        ui.scroll("View", {
            width = 312, height = 306, y = -194,
            object "Players" {
                position = { 0, 126 },
                RecyclingList { itemSize = 44, minIndex = -999, maxIndex = 0 },
                unpack(players),
            },
        }),
        ui.button("First", { text = "First", width = 98, height = 38, x = -107, y = -372, size = 17 }),
        ui.button("Middle", { text = "Middle", width = 98, height = 38, y = -372, size = 17 }),
        ui.button("Last", { text = "Last", width = 98, height = 38, x = 107, y = -372, size = 17 }),
    }),
    page.card("Sideways", { 0, 0.72, 0.62, 1 }, "Sideways, in a grid", {
        ui.scroll("View", {
            width = 388, height = 84, y = -84, axis = "Horizontal", bar = false,
            object "Things" { position = { -150, 0 }, Grid { cellWidth = 64, cellHeight = 64 }, unpack(slots) },
        }),
    }),
    page.card("Table", { 0.62, 0.72, 1, 1 }, "In a table", {
        object "Values" {
            position = { -96, -42 },
            Widget { height = 84, pivot = { 0, 1 } },
            Table { columns = 3, padding = { 8, 4 } },
            unpack(values),
        },
    }),
})
