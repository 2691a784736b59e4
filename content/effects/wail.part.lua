local effect = include "effects/effect.part"

local function ring(name, delay, height, size)
    return effect.shape(name, {
        mesh = "ring", position = { 0, height, 0 }, startDelay = delay, startLifetime = 0.55, startSize = size,
        sizeOverLife = effect.curve(0, 0.15, 0.35, 0.75, 1, 1), startColor = "C8FFF0", endColor = "3A2C9000",
        sortingOrder = 1,
    })
end

return object "Wail" {
    ring("Low", 0, 0.1, 3.4), ring("Middle", 0.12, 0.9, 2.7), ring("High", 0.24, 1.7, 2),
    effect.burst("Mist", {
        material = "puff", position = { 0, 0.4, 0 }, rotation = effect.up, shape = "Disc",
        shapeSize = { 0.8, 0.8, 0 }, burst = 16, startLifetime = 0.8, startSpeed = 4.5, drag = 3, startSize = 1.1,
        variety = 0.4, sizeOverLife = effect.grow, startColor = "8A78D8D0", endColor = "2C247000",
    }),
    effect.burst("Souls", {
        material = "flash_cold", position = { 0, 1.2, 0 }, shape = "Sphere", shapeSize = { 0.4, 0.4, 0.4 }, burst = 10,
        startLifetime = 0.8, startSpeed = 6, drag = 2.5, gravity = -0.3, startSize = 0.6, variety = 0.5,
        rotationSpeed = 160, sizeOverLife = effect.fall, startColor = "8CFFE0", endColor = "4FD8C8", sortingOrder = 2,
    }),
}
