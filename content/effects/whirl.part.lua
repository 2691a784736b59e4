local effect = include "effects/effect.part"

return object "Whirl" {
    effect.shape("Blade", {
        mesh = "whirl", startLifetime = 0.16, startSize = 0.95, sizeOverLife = effect.curve(0, 0.9, 1, 1),
        rotationSpeed = 900, endColor = "FFFFFFC0",
    }),
    effect.shape("Trace", {
        mesh = "whirl", position = { 0, 0.3, 0 }, startDelay = 0.12, startLifetime = 0.22, startSize = 0.82,
        sizeOverLife = effect.curve(0, 0.95, 1, 1.1), endColor = "FFC07000",
    }),
    effect.burst("Dust", {
        material = "puff", position = { 0, 0.2, 0 }, rotation = effect.up, shape = "Disc",
        shapeSize = { 0.9, 0.9, 0 }, burst = 12, startLifetime = 0.5, startSpeed = 3, drag = 4, startSize = 0.7,
        variety = 0.4, sizeOverLife = effect.grow, startColor = "FFF6EA", endColor = "F0E0D000",
    }),
    effect.burst("Sparks", {
        material = "star", position = { 0, 0.9, 0 }, rotation = effect.up, shape = "Disc",
        shapeSize = { 1.8, 1.8, 0 }, burst = 12, startLifetime = 0.36, startSpeed = 4, drag = 3, startSize = 0.55,
        variety = 0.5, sizeOverLife = effect.fall, startColor = "FFF0B0", endColor = "FF8A30", sortingOrder = 1,
    }),
}
