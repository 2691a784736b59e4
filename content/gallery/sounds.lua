local ui = include "ui/parts.part"
local page = include "gallery/page.part"

return page.new("sounds", "Sounds", {
    page.card("Short", { 0, 0, 0.5, 1 }, "Short sounds", {
        SoundSource {},
        ui.slot("Click", { icon = "key", size = 104, rarity = 1, x = -124, y = -110 }),
        ui.slot("Coin", { icon = "coin", size = 104, rarity = 5, y = -110 }),
        ui.slot("Chime", { icon = "star_fall", size = 104, rarity = 3, x = 124, y = -110 }),
        ui.text("ClickText", { text = "Click", x = -124, y = -182 }),
        ui.text("CoinText", { text = "Coin", y = -182 }),
        ui.text("ChimeText", { text = "Chime", x = 124, y = -182 }),
        ui.text("PitchText", { text = "Pitch", size = 20, color = ui.color.soft, y = -236 }),
        ui.slider("Pitch", { value = 0.5, width = 400, y = -264 }),
        ui.text("Hint", {
            text = "Several sound at once when you tap quickly", size = 20, color = ui.color.faint, y = -318,
        }),
    }),
    page.card("Long", { 0.5, 0, 1, 1 }, "Music", {
        SoundSource { clip = "gallery/sounds/evening", loop = true },
        ui.picture("Emblem", {
            picture = "emblem", width = 130, y = -122,
            RotationTween { to = { 0, 0, -360 }, duration = 24, style = "Loop", enabled = false },
        }),
        ui.text("Name", { text = "Evening at Dawnmeadow", size = 24, y = -212, color = ui.color.accent }),
        ui.button("Play", { text = "Play", icon = "play", look = "gold", width = 180, x = -94, y = -268 }),
        ui.button("Stop", { text = "Stop", icon = "pause", width = 180, x = 94, y = -268 }),
        ui.text("VolumeText", { text = "Loudness", size = 20, color = ui.color.soft, y = -322 }),
        ui.slider("Volume", { value = 0.8, width = 400, y = -350 }),
        ui.toggle("Mute", { look = "switch", text = "Mute", x = -60, y = -402, room = 80 }),
    }),
})
