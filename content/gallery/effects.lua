local ui = include "ui/parts.part"
local page = include "gallery/page.part"

local function row(i, thing, text)
    return object("Row" .. i) {
        Sprite {
            atlas = "ui", picture = "row", kind = "Sliced", width = 268, height = 84, depth = 2,
            keepColliderFitted = true,
        },
        DragScroll {},
        ui.slot("Slot", { icon = thing, size = 62, rarity = 5, x = -92 }),
        ui.text("Text", { text = text, x = -48, align = "Left" }),
        object "Glitter" {
            position = { -92, 0 },
            ParticleSystem {
                material = "effects/glitter_cut", rate = 14, inWorld = false,
                shape = "Box", shapeSize = { 28, 28, 0 }, startSpeed = 0,
                startLifetime = 0.9, startSize = 0.085, variety = 0.5, rotationSpeed = 60,
                startColor = "FFE2A0", endColor = "FF9A3000",
            },
        },
    }
end

-- Fire and water rise from their places; the widget tells how much room they take.
local function rising(name, x, y, particles)
    return object(name) {
        position = { x, y }, rotation = { -90, 0, 0 },
        Widget { height = 170, pivot = { 0.5, 0 } },
        ParticleSystem(particles),
    }
end

return page.new("effects", "Effects", {
    page.card("Fire", { 0, 0, 0.5, 0.56 }, "Fire, smoke and sparks", {
        rising("Smoke", -82, -206, {
            material = "effects/smoke", rate = 7, shapeSize = { 12, 0, 0 }, spread = 16,
            startLifetime = 2.4, startSpeed = 0.26, startSize = 0.15, variety = 0.3,
            startColor = "8A7A7C40", endColor = "5A4F5400",
        }),
        rising("Flames", -82, -212, {
            material = "effects/glow", rate = 46, shapeSize = { 22, 0, 0 }, spread = 8,
            startLifetime = 1, startSpeed = 0.34, startSize = 0.18, variety = 0.35,
            startColor = "FF9A3CB0", endColor = "C0281000",
        }),
        rising("Fountain", 82, -216, {
            material = "effects/sparks", rate = 60, spread = 12, gravity = 0.1,
            startLifetime = 1.5, startSpeed = 0.92, startSize = 0.055, variety = 0.3,
            startColor = "BFE8FF", endColor = "4A80FF00",
        }),
        ui.text("FireText", { text = "Campfire", size = 20, color = ui.color.soft, x = -82, y = -250 }),
        ui.text("FountainText", { text = "Fountain", size = 20, color = ui.color.soft, x = 82, y = -250 }),
    }),
    page.card("Cut", { 0.5, 0, 1, 0.56 }, "Inside a scroll view", {
        ui.scroll("View", {
            width = 302, height = 218, y = -148,
            object "Rows" {
                position = { 0, 60 },
                Grid { cellWidth = 268, cellHeight = 90, limit = 1 },
                row(1, "sword", "Emberblade"), row(2, "staff", "Staff of evenings"), row(3, "ring", "Ring of dusk"),
                row(4, "bow", "Silverpine bow"), row(5, "shield", "Star shield"),
            },
        }),
    }),
    page.card("Passes", { 0, 0.56, 1, 1 }, "The whole picture", {
        ui.toggle("blur", { look = "switch", text = "Blur", x = -280, y = -84, room = 80 }),
        ui.toggle("ripple", { look = "switch", text = "Ripple", x = -90, y = -84, room = 80 }),
        ui.toggle("vignette", { look = "switch", text = "Dark edges", x = 110, y = -84, room = 110 }),
        ui.button("Burst", { text = "Celebrate", look = "gold", width = 180, y = -156, icon = "star" }),
        object "Stars" {
            position = { 0, -150 },
            ParticleSystem {
                material = "effects/sparks", playsByItself = false, loop = false, duration = 0.2,
                rate = 0, burst = 90, shape = "Sphere", drag = 0.8, gravity = 0.03,
                startLifetime = 1.4, startSpeed = 0.75, startSize = 0.085, variety = 0.6,
                startColor = "FFE2A0", endColor = "FF7A3000",
            },
        },
    }),
})
