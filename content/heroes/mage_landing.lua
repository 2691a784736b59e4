-- A circle of light opens before she touches the ground, and ice grows out of it.
local effect = include "effects/effect.part"
local lands = 1.4

return object "2_landing_1" {
    tag = "Trans",
    effect.shape("Circle", {
        mesh = "swirl", startDelay = lands - 0.45, startLifetime = 1.4, startSize = 1.5, rotationSpeed = 120,
        sizeOverLife = effect.curve(0, 0, 0.25, 1, 0.75, 1, 1, 0.2), startColor = "B8C8FF", endColor = "8C9CFF00",
    }),
    effect.shape("Wave", {
        mesh = "ring", startDelay = lands, startLifetime = 0.6, startSize = 2.8,
        sizeOverLife = effect.curve(0, 0.3, 0.35, 0.85, 1, 1), startColor = "D8E8FF", endColor = "7C8CFF00",
        sortingOrder = 1,
    }),
    effect.shape("Crystals", {
        mesh = "ice", startDelay = lands, startLifetime = 1, startSize = 1.35,
        sizeOverLife = effect.curve(0, 0.2, 0.12, 1.06, 0.2, 1, 0.75, 1, 1, 0), endColor = "D0ECFF60", sortingOrder = 2,
    }),
    effect.burst("Stars", {
        material = "star", position = { 0, 0.2, 0 }, rotation = effect.up, shapeSize = { 0.9, 0.9, 0 }, spread = 45,
        startDelay = lands, burst = 28, startLifetime = 1.1, startSpeed = 6, drag = 2.5, gravity = 0.1, startSize = 0.55,
        variety = 0.4, sizeOverLife = effect.fall, startColor = "E8F0FF", endColor = "7C8CFF", sortingOrder = 3,
    }),
}
