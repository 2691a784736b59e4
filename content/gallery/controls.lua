local ui = include "ui/parts.part"
local page = include "gallery/page.part"

return page.new("controls", "Controls", {
    page.card("Buttons", { 0, 0, 0.5, 0.53 }, "Buttons", {
        ui.button("Play", { text = "Set out", look = "gold", x = -78, y = -68, width = 144, icon = "play" }),
        ui.button("Later", { text = "Not today", width = 144, x = 78, y = -68 }),
        ui.button("Locked", { text = "Locked", icon = "lock", width = 144, x = -78, y = -134, enabled = false }),
        ui.button("Small", { icon = "gear", width = 46, x = 29, y = -134 }),
        ui.button("Heart", { icon = "heart", width = 46, x = 78, y = -134 }),
        ui.button("More", { icon = "plus", width = 46, x = 127, y = -134, look = "gold" }),
        ui.slot("Sword", { size = 70, icon = "sword", rarity = 4, x = -117, y = -204 }),
        ui.slot("Potion", { size = 70, icon = "potion_red", count = 12, rarity = 1, x = -39, y = -204 }),
        ui.slot("Gem", { size = 70, icon = "gem", count = 3, rarity = 3, x = 39, y = -204 }),
        ui.slot("Fire", { size = 70, icon = "fire", rarity = 5, x = 117, y = -204 }),
        ui.text("Clicks", { text = "Tap what you like", size = 16, color = ui.color.faint, y = -252 }),
    }),
    page.card("Switches", { 0.5, 0, 1, 0.53 }, "Switches", {
        ui.toggle("Music", { look = "switch", text = "Music", on = true, x = -150, y = -68, room = 90 }),
        ui.toggle("Shadows", { look = "switch", text = "Shadows", x = 10, y = -68, room = 90 }),
        ui.toggle("Names", { text = "Names above heads", on = true, x = -150, y = -114, room = 190 }),
        ui.toggle("Strangers", { text = "Messages from strangers", x = -150, y = -152, room = 220 }),
        ui.toggle("Low", { look = "radio", text = "Low", group = 2, x = -150, y = -202, room = 60 }),
        ui.toggle("Medium", { look = "radio", text = "Medium", group = 2, on = true, x = -56, y = -202, room = 80 }),
        ui.toggle("High", { look = "radio", text = "High", group = 2, x = 72, y = -202, room = 60 }),
        ui.text("Quality", { text = "Quality: medium", size = 16, color = ui.color.faint, y = -252 }),
    }),
    page.card("Bars", { 0, 0.53, 0.5, 1 }, "Sliders and bars", {
        ui.slider("Volume", { value = 0.7, width = 290, y = -62 }),
        ui.slider("Steps", { value = 0.5, steps = 5, width = 290, y = -108, color = ui.color.mana }),
        ui.bar("Life", { value = 0.82, width = 290, y = -158, color = ui.color.bad }),
        ui.bar("Mana", { value = 0.45, width = 290, y = -190, color = ui.color.mana }),
        ui.bar("Way", { value = 0.7, width = 290, y = -222, color = ui.color.good }),
    }),
    page.card("Writing", { 0.5, 0.53, 1, 1 }, "Writing and choosing", {
        ui.input("Name", { hint = "What is your name?", width = 300, limit = 24, y = -66 }),
        ui.input("Secret", { text = "moonlight", kind = "Password", width = 300, y = -120 }),
        ui.choice("Realm", { width = 300, y = -174, chosen = 1, up = true, items = {
            { text = "Dawnmeadow", value = 1 }, { text = "Emberfall", value = 2 },
                { text = "Silverpine", value = 3 } } }),
        ui.text("Greeting", { text = "Nobody has come yet", size = 16, color = ui.color.faint, y = -222 }),
    }),
})
