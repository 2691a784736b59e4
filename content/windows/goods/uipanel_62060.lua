-- For developers: what windows that are still to come will show of things. The workbench opens it.
local win = include "ui/windows.part"
local things = include "ui/things.part"
local ui = win.ui

local function card(name, x, y, width, height, words, parts)
    table.insert(parts, 1, ui.frame("Frame", win.place(x, y, width, height, { picture = "panel", depth = 0 })))
    table.insert(parts, 2, win.heading("Heading", x + 20, y + 8, width - 40, words))
    return object(name)(parts)
end

local function slots(name, x, y, count, settings)
    local parts = { position = { x + 40 - 640, 360 - y - 40 } }
    for i = 1, count do parts[i] = things.slot(tostring(i), { x = 96 * (i - 1) }) end
    return object(name)(parts)
end

return object "Goods" {
    ui.panel "windows",
    ui.picture("Ground", { picture = "plain", width = 3000, height = 2000, color = ui.color.ground, depth = -2, touch = true }),
    win.text("Title", 24, 20, 500, 48, "Goods and rewards", { size = 32, color = ui.color.accent }),
    win.sign("Close", 1196, 16, "close"),
    card("Goals", 24, 96, 840, 400, "Goals, each in another state", {
        object "Rows" {
            things.goal("1", { x = 444 - 640, y = 360 - 202 }), things.goal("2", { x = 444 - 640, y = 360 - 318 }),
            things.goal("3", { x = 444 - 640, y = 360 - 434 }),
        },
        things.slot("Slot", { active = false }),
    }),
    card("Choice", 880, 96, 376, 400, "One for the settings", {
        ui.slider("Slot", win.place(900, 300, 336, 56, {
            SliderInfoUI { m_settingFlag = "HpSetting", m_itemType = "MedicineHpContinue" },
            ui.frame("Frame", { picture = "slot", width = 80, height = 80, y = 84, depth = 2 }),
            ui.picture("Sprite", {
                picture = "", width = 66, y = 84, depth = 3, touch = true,
                ui.text("num", { text = "", size = 20, x = 32, y = -24, align = "Right", depth = 5, effect = "Outline" }),
            }),
        })),
        ui.button("Choose", win.place(900, 416, 336, 60, { text = "Choose a thing" })),
        things.chooser("tipBox", { x = 988 - 640, y = 360 - 330 }),
    }),
    card("Rewards", 24, 512, 408, 184, "Rewards", {
        -- Code places their copies: the first one 40 to the left, 185 below.
        object "List" {
            position = { 124 - 640, 360 - 442 },
            things.slot("item", { active = false, scale = 0.875 }),
        },
    }),
    card("Shop", 448, 512, 416, 184, "A shop", { slots("Slots", 468, 586, 4) }),
    card("Plums", 880, 512, 376, 184, "Plums that buy themselves", {
        win.text("Answer", 900, 576, 336, 32, "", { size = 20, color = ui.color.soft }),
        ui.button("Buy", win.place(900, 620, 160, 60, { text = "Buy" })),
        ui.button("Eat", win.place(1076, 620, 160, 60, { text = "Eat" })),
    }),
}
