local effect = include "effects/effect.part"

return object "Stampede" {
    effect.shape("Wave", {
        mesh = "ring", position = { 0, 0, 1 }, startLifetime = 0.45, startSize = 2.6,
        sizeOverLife = effect.curve(0, 0.35, 0.4, 0.9, 1, 1), startColor = "FFE8C0", endColor = "C8824800",
    }),
    effect.burst("Dust", {
        material = "puff", position = { 0, 0.3, 0.8 }, rotation = { -20, 0, 0 }, shapeSize = { 1, 0.3, 0 },
        spread = 45, burst = 20, startLifetime = 0.7, startSpeed = 7, drag = 4, gravity = -0.05, startSize = 1.5,
        variety = 0.45, sizeOverLife = effect.grow, startColor = "FFF0DC", endColor = "D8C0A800", sortingOrder = 1,
    }),
    effect.burst("Stones", {
        material = "flake", position = { 0, 0.2, 1 }, rotation = { -50, 0, 0 }, spread = 55, burst = 10,
        startLifetime = 0.6, startSpeed = 7, gravity = 1.2, startSize = 0.34, variety = 0.5, rotationSpeed = 400,
        startColor = "C89A6C", endColor = "8A6248", sortingOrder = 2,
    }),
}
