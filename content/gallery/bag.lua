local ui = include "ui/parts.part"
local page = include "gallery/page.part"

local things = {
    { "sword", 4 }, { "bow", 3 }, { "shield", 2 }, { "helmet", 2 }, { "potion_red", 1, 12 }, { "potion_blue", 1, 7 },
    { "herb", 1, 31 }, { "gem", 3, 4 }, { "ring", 5 }, { "key", 1 }, { "scroll", 2, 3 }, { "staff", 5 },
}

local function slots(count, filled)
    local list = {}
    for i = 1, count do
        local thing = filled[i] or {}
        list[i] = ui.slot("Slot" .. i, { icon = thing[1], rarity = thing[2], count = thing[3] })
    end
    return unpack(list)
end

return page.new("bag", "Drag and drop", {
    page.card("Bag", { 0, 0, 0.56, 1 }, "Bag", {
        object "Slots" {
            position = { -220, -50 },
            Widget { height = 440, pivot = { 0.1, 0.909 } },
            Grid { cellWidth = 88, cellHeight = 88, limit = 6 },
            slots(30, things),
        },
        ui.text("Hint", {
            text = "Drag things about; hold one to learn its name", size = 20, color = ui.color.faint, y = -482,
        }),
    }),
    page.card("Wear", { 0.56, 0, 1, 0.62 }, "What you wear", {
        ui.picture("Light", { picture = "light", width = 260, y = -170, color = "E89F3C30", depth = 1 }),
        object "Slots" {
            position = { -88, -84 },
            Widget { height = 256, pivot = { 0.17, 0.844 } },
            Grid { cellWidth = 88, cellHeight = 88, limit = 3 },
            slots(9, {}),
        },
        ui.text("Worth", { text = "Nothing yet", color = ui.color.soft, y = -324 }),
    }),
    page.card("Burn", { 0.56, 0.62, 1, 1 }, "Campfire", {
        ui.slot("Fire", { icon = "fire", size = 104, rarity = 5, y = -90 }),
        ui.text("Ash", { text = "What falls in here is gone", size = 20, color = ui.color.faint, y = -166 }),
    }),
    -- What the finger carries, in front of everything.
    object "Carried" { active = false, Panel { depth = 30 }, ui.picture("Icon", { picture = "", width = 72 }) },
    object "Tip" {
        active = false, Panel { depth = 31 },
        ui.frame("Frame", { picture = "tooltip", width = 240, height = 72 }),
        ui.text("Text", { text = "", color = ui.color.accent }),
    },
})
