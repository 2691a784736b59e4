-- The ground breaks under him.
local effect = include "effects/effect.part"
local lands = 1.2

return object "1_landing_1" {
    tag = "Trans",
    effect.shape("Wave", {
        mesh = "ring", startDelay = lands, startLifetime = 0.5, startSize = 3,
        sizeOverLife = effect.curve(0, 0.25, 0.35, 0.85, 1, 1), startColor = "FFD890", endColor = "E0703000",
    }),
    effect.flash("Flash", {
        material = "flash_warm", position = { -0.4, 0.25, 0.9 }, startDelay = lands, startLifetime = 0.16, startSize = 1.9,
        sizeOverLife = effect.curve(0, 0.7, 0.3, 1, 1, 0.6), endColor = "FFFFFF20", sortingOrder = 2,
    }),
    effect.burst("Dust", {
        material = "puff", position = { 0, 0.15, 0 }, rotation = effect.up, shape = "Disc", shapeSize = { 0.7, 0.7, 0 },
        startDelay = lands, burst = 26, startLifetime = 0.9, startSpeed = 6, drag = 4.5, gravity = -0.04, startSize = 1.1,
        variety = 0.45, sizeOverLife = effect.grow, startColor = "FFF0DC", endColor = "D8C0A800", sortingOrder = 1,
    }),
    effect.burst("Stones", {
        material = "flake", position = { -0.3, 0.2, 0.7 }, rotation = effect.up, spread = 60, startDelay = lands, burst = 18,
        startLifetime = 0.8, startSpeed = 6.5, gravity = 1.3, startSize = 0.24, variety = 0.5, rotationSpeed = 400,
        startColor = "C8B8B0", endColor = "7A6870", sortingOrder = 2,
    }),
    effect.burst("Sparks", {
        material = "star", position = { -0.4, 0.3, 0.9 }, rotation = effect.up, spread = 70, startDelay = lands, burst = 16,
        startLifetime = 0.5, startSpeed = 7, drag = 3, gravity = 0.4, startSize = 0.5, variety = 0.5,
        sizeOverLife = effect.fall, startColor = "FFF0B0", endColor = "FF8A30", sortingOrder = 3,
    }),
}
