local ui = include "ui/parts.part"
local page = include "gallery/page.part"

local function chapter(i)
    return object("Chapter" .. i) {
        Sprite {
            atlas = "ui", picture = "row", kind = "Sliced", width = 296, height = 64, depth = 2,
            keepColliderFitted = true,
        },
        Button { pressedPicture = "row_on", pressedColor = "FFFFFF" },
        DragScroll {},
        ui.picture("Icon", { picture = "scroll", width = 44, x = -114, depth = 3 }),
        ui.text("Text", { text = "Chapter " .. i, x = -78, align = "Left" }),
    }
end
local chapters = {}
for i = 1, 14 do chapters[i] = chapter(i) end

-- A few rows stand for a thousand players; the script says who is who.
local function player(i)
    return object("Row" .. i) {
        position = { 0, -64 * i },
        Sprite {
            atlas = "ui", picture = "row", kind = "Sliced", width = 476, height = 60, depth = 2,
            keepColliderFitted = true,
        },
        Button { pressedPicture = "row_on", pressedColor = "FFFFFF" },
        DragScroll {},
        ui.text("Rank", { text = "", x = -150, align = "Right", color = ui.color.accent }),
        ui.text("Name", { text = "", x = -130, align = "Left" }),
        ui.text("Score", { text = "", x = 216, align = "Right", color = ui.color.soft }),
    }
end
local players = {}
for i = 0, 11 do players[i + 1] = player(i) end

local things = {
    "sword", "bow", "staff", "shield", "helmet", "ring", "key", "bag", "scroll", "herb", "potion_red", "potion_blue",
    "potion_green", "gem", "coin", "fire", "frost", "lightning", "healing", "blade", "star_fall",
}
local slots = {}
for i, thing in ipairs(things) do
    slots[i] = ui.slot("Slot" .. i, { icon = thing, rarity = (i * 7) % 5 + 1, DragScroll {} })
end

-- A table makes its columns as wide as what they hold.
local values = {}
for _, row in ipairs { { "sword", "Strength", "42" }, { "heart", "Patience", "1180" }, { "star", "Luck", "7" } } do
    local name = row[2]
    values[#values + 1] = ui.picture(name .. "Icon", { picture = row[1], width = 26, color = ui.color.accent })
    values[#values + 1] = ui.text(name, { text = name })
    values[#values + 1] = ui.text(name .. "Value", { text = row[3], color = ui.color.soft })
end

return page.new("lists", "Lists", {
    page.card("Scroll", { 0, 0, 0.4, 0.72 }, "Scroll view", {
        ui.scroll("View", {
            width = 336, height = 350, y = -220,
            object "Chapters" {
                position = { 0, 135 },
                Grid { cellWidth = 296, cellHeight = 72, limit = 1 },
                unpack(chapters),
            },
        }),
    }),
    page.card("Thousand", { 0.4, 0, 1, 0.72 }, "A thousand rows", {
        ui.scroll("View", {
            width = 516, height = 280, y = -186,
            object "Players" {
                position = { 0, 102 },
                RecyclingList { itemSize = 64, minIndex = -999, maxIndex = 0 },
                unpack(players),
            },
        }),
        ui.button("First", { text = "First", x = -168, y = -364 }),
        ui.button("Middle", { text = "Middle", y = -364 }),
        ui.button("Last", { text = "Last", x = 168, y = -364 }),
    }),
    page.card("Sideways", { 0, 0.72, 0.62, 1 }, "Sideways, in a grid", {
        ui.scroll("View", {
            width = 560, height = 100, y = -94, axis = "Horizontal", bar = false,
            object "Things" { position = { -228, 0 }, Grid { cellWidth = 88, cellHeight = 88 }, unpack(slots) },
        }),
    }),
    page.card("Table", { 0.62, 0.72, 1, 1 }, "In a table", {
        object "Values" {
            position = { -120, -42 },
            Widget { height = 108, pivot = { 0, 1 } },
            Table { columns = 3, padding = { 10, 5 } },
            unpack(values),
        },
    }),
})
