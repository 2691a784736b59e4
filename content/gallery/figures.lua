local ui = include "ui/parts.part"
local page = include "gallery/page.part"

-- The outline of a star with four points.
local function starPoints(outer, inner)
    local points = {}
    for i = 0, 8 do
        local angle, radius = math.pi * i / 4, i % 2 == 0 and outer or inner
        points[i + 1] = { radius * math.sin(angle), radius * math.cos(angle) }
    end
    return points
end

return page.new("figures", "Figures", {
    page.card("Stage", { 0, 0, 0.6, 1 }, "A figure with joints", {
        ui.picture("Light", { picture = "light", width = 400, y = -236, color = "E89F3C44", depth = 1 }),
        ui.picture("Ground", { picture = "light", width = 300, height = 56, y = -452, color = "000000C0", depth = 2 }),
        object "Turn" { position = { 0, -230 }, Widget { width = 320, height = 440, keepColliderFitted = true } },
        object "Figure" { position = { 0, -450, -200 }, rotation = { 0, 180, 0 }, scale = 188 },
        ui.picture("Stick", {
            picture = "stick", width = 120, x = -200, y = -408, depth = 5, touch = true,
            ui.picture("Knob", { picture = "stick_knob", width = 52, depth = 6 }),
        }),
        ui.text("Hint", { text = "Drag to turn", size = 20, color = ui.color.faint, y = -482 }),
    }),
    page.card("Clips", { 0.6, 0, 1, 0.52 }, "Clips", {
        ui.button("idle", { text = "Rest", width = 150, x = -79, y = -70 }),
        ui.button("walk", { text = "Walk", width = 150, x = 79, y = -70 }),
        ui.button("cast", { text = "Cast", width = 308, y = -138, look = "gold" }),
        ui.text("Speed", { text = "Speed", size = 20, color = ui.color.soft, y = -190 }),
        ui.slider("Slider", { value = 0.5, width = 308, y = -220 }),
    }),
    page.card("Trails and lines", { 0.6, 0.52, 1, 1 }, "Trails and lines", {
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
        object "Line" {
            position = { 0, -138 },
            LineRenderer {
                material = "effects/line", inWorld = false, startWidth = 0.006, endWidth = 0.006,
                startColor = ui.color.accent, endColor = ui.color.accent, points = starPoints(52, 15),
            },
        },
    }),
})
