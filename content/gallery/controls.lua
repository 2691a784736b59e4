local ui = include "ui/parts.part"
local page = include "gallery/page.part"

return page.new("controls", "Controls", {
    page.card("Buttons", { 0, 0, 0.5, 0.53 }, "Buttons", {
        ui.button("Play", { text = "Set out", look = "gold", icon = "play", width = 150, x = -158, y = -70 }),
        ui.button("Later", { text = "Not today", width = 150, y = -70 }),
        ui.button("Locked", { text = "Locked", icon = "lock", width = 150, x = 158, y = -70, enabled = false }),
        ui.slot("Sword", { icon = "sword", rarity = 4, x = -193, y = -152 }),
        ui.slot("Potion", { icon = "potion_red", count = 12, rarity = 1, x = -105, y = -152 }),
        ui.slot("Gem", { icon = "gem", count = 3, rarity = 3, x = -17, y = -152 }),
        ui.slot("Fire", { icon = "fire", rarity = 5, x = 71, y = -152 }),
        ui.round("Round", { icon = "helmet", size = 80, x = 180, y = -152, dot = true }),
        ui.button("Small", { icon = "gear", width = 60, x = -203, y = -234 }),
        ui.button("Heart", { icon = "heart", width = 60, x = -135, y = -234 }),
        ui.button("More", { icon = "plus", width = 60, x = -67, y = -234, look = "gold" }),
        ui.text("Clicks", { text = "Tap what you like", size = 20, color = ui.color.faint, x = 98, y = -234 }),
    }),
    page.card("Switches", { 0.5, 0, 1, 0.53 }, "Switches", {
        ui.toggle("Music", { look = "switch", text = "Music", on = true, x = -216, y = -68, room = 90 }),
        ui.toggle("Shadows", { look = "switch", text = "Shadows", x = 10, y = -68, room = 110 }),
        ui.toggle("Names", { text = "Names above heads", on = true, x = -216, y = -124, room = 230 }),
        ui.toggle("Strangers", { text = "Messages from strangers", x = -216, y = -180, room = 270 }),
        ui.toggle("Low", { look = "radio", text = "Low", group = 2, x = -216, y = -236, room = 60 }),
        ui.toggle("Medium", { look = "radio", text = "Medium", group = 2, on = true, x = -116, y = -236, room = 94 }),
        ui.toggle("High", { look = "radio", text = "High", group = 2, x = 18, y = -236, room = 64 }),
        ui.text("Quality", { text = "Quality: medium", size = 20, color = ui.color.faint, y = -276 }),
    }),
    page.card("Bars", { 0, 0.53, 0.5, 1 }, "Sliders and bars", {
        ui.slider("Volume", { value = 0.7, width = 420, y = -62 }),
        ui.slider("Steps", { value = 0.5, steps = 5, width = 420, y = -118, color = ui.color.mana }),
        ui.bar("Life", { value = 0.82, width = 420, y = -164, color = ui.color.bad }),
        ui.bar("Mana", { value = 0.45, width = 420, y = -194, color = ui.color.mana }),
        ui.bar("Way", { value = 0.7, width = 420, y = -222, height = 14, color = ui.color.good }),
    }),
    page.card("Writing", { 0.5, 0.53, 1, 1 }, "Writing and choosing", {
        ui.input("Name", { hint = "What is your name?", width = 430, limit = 24, y = -70 }),
        ui.input("Secret", { text = "moonlight", kind = "Password", width = 430, y = -138 }),
        ui.choice("Realm", { width = 230, x = -100, y = -206, chosen = 1, up = true, items = {
            { text = "Dawnmeadow", value = 1 }, { text = "Emberfall", value = 2 },
                { text = "Silverpine", value = 3 } } }),
        ui.text("Greeting", {
            text = "Nobody has come yet", size = 20, color = ui.color.faint, x = 120, y = -206, width = 190, height = 28,
        }),
    }),
})
