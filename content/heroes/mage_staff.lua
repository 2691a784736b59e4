-- Her staff loses stars, most of them while she flies.
local effect = include "effects/effect.part"

return object "2_staff_1" {
    tag = "Trans",
    effect.stream("Tail", {
        material = "star", shape = "Sphere", shapeSize = { 0.12, 0.12, 0.12 }, startDelay = 0.45, duration = 0.9,
        loop = false, rate = 70, startLifetime = 0.8,
        startSpeed = 0.5, gravity = 0.08, startSize = 0.5, variety = 0.5, rotationSpeed = 120,
        sizeOverLife = effect.fall, startColor = "F0F4FF", endColor = "7C8CFF",
    }),
    effect.stream("Motes", {
        material = "star", shape = "Sphere", shapeSize = { 0.16, 0.16, 0.16 }, rate = 7, startLifetime = 1.1,
        startSpeed = 0.35, gravity = -0.04, startSize = 0.26, variety = 0.5, rotationSpeed = 60,
        sizeOverLife = effect.curve(0, 0, 0.25, 1, 1, 0), startColor = "E0F4FF", endColor = "7CA0FF",
    }),
}
