local ui = include "ui/parts.part"
local page = include "gallery/page.part"

return page.new("figures", "Figures", {
    page.card("Stage", { 0, 0, 0.6, 1 }, "A figure with joints", {
        ui.picture("Light", { picture = "light", width = 400, y = -236, color = "E89F3C44", depth = 1 }),
        ui.picture("Ground", { picture = "light", width = 300, height = 56, y = -452, color = "000000C0", depth = 2 }),
        object "Turn" { position = { 0, -230 }, Widget { width = 320, height = 440, keepColliderFitted = true } },
        object "Figure" { position = { 0, -450, -200 }, rotation = { 0, 180, 0 }, scale = 188 },
        ui.picture("Stick", {
            picture = "stick", width = 104, x = -140, y = -408, depth = 5, touch = true,
            ui.picture("Knob", { picture = "stick_knob", width = 52, depth = 6 }),
        }),
        ui.text("Hint", { text = "Drag to turn", size = 15, color = ui.color.faint, y = -482 }),
    }),
    page.card("Clips", { 0.6, 0, 1, 0.52 }, "Clips", {
        ui.button("idle", { text = "Rest", width = 200, y = -70 }),
        ui.button("walk", { text = "Walk", width = 200, y = -124 }),
        ui.button("cast", { text = "Cast", width = 200, y = -178, look = "gold" }),
        ui.text("Speed", { text = "Speed", size = 15, color = ui.color.soft, y = -220 }),
        ui.slider("Slider", { value = 0.5, width = 200, y = -244 }),
    }),
    page.card("Trails", { 0.6, 0.52, 1, 1 }, "Trails", {
        object "Orbit" {
            position = { 0, -138 },
            RotationTween { to = { 0, 0, -360 }, duration = 2.6, style = "Loop" },
            object "Gold" {
                position = { 78, 0 },
                TrailRenderer {
                    material = "effects/glow", time = 1.1, startWidth = 0.075, minDistance = 0.01,
                    startColor = "FFCF73", endColor = "E0582400",
                },
            },
            object "Blue" {
                position = { -78, 0 },
                TrailRenderer {
                    material = "effects/glow", time = 1.1, startWidth = 0.075, minDistance = 0.01,
                    startColor = "B4E4FF", endColor = "2F6FD000",
                },
            },
        },
        ui.picture("Star", { picture = "star", width = 40, y = -138, color = ui.color.accent }),
    }),
})
