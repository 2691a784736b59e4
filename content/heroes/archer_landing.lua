-- Light-footed: a breath of dust, and leaves that the leap has torn along.
local effect = include "effects/effect.part"
local lands = 1.15

return object "3_landing_1" {
    tag = "Trans",
    effect.shape("Wind", {
        mesh = "whirl", position = { 0, -0.5, 0 }, startDelay = lands, startLifetime = 0.4, startSize = 1.1,
        rotationSpeed = 700, sizeOverLife = effect.curve(0, 0.5, 1, 1.2), startColor = "C8FFE8", endColor = "70E0B800",
    }),
    effect.burst("Dust", {
        material = "puff", position = { 0, 0.12, 0 }, rotation = effect.up, shape = "Disc", shapeSize = { 0.5, 0.5, 0 },
        startDelay = lands, burst = 14, startLifetime = 0.7, startSpeed = 4.2, drag = 4.5, startSize = 0.85, variety = 0.45,
        sizeOverLife = effect.grow, startColor = "FFF6EA", endColor = "E0D0C000", sortingOrder = 1,
    }),
    effect.burst("Leaves", {
        material = "feather", position = { 0, 0.4, 0 }, rotation = effect.up, shapeSize = { 0.8, 0.8, 0 }, spread = 60,
        startDelay = lands - 0.1, burst = 22, startLifetime = 1.5, startSpeed = 5, drag = 2.6, gravity = 0.08,
        startSize = 0.42, variety = 0.5, rotationSpeed = 260, sizeOverLife = effect.curve(0, 0.6, 0.1, 1, 0.8, 1, 1, 0),
        startColor = "B8E070", endColor = "4FA878", sortingOrder = 2,
    }),
}
