local effect = include "effects/effect.part"

local function wave(name, delay, count)
    return effect.burst(name, {
        look = "Mesh", mesh = "effects/parts:arrow", material = "solid", inWorld = false,
        position = { 0, 5.6, 0 }, rotation = { 90, 0, 0 }, shapeSize = { 1.8, 1.8, 0 }, spread = 0,
        startDelay = delay, burst = count, startLifetime = 0.34, startSpeed = 15, startSize = 1.25, variety = 0.06,
        endColor = "FFFFFF",
    })
end

return object "RainOfArrows" {
    effect.shape("Ground", {
        mesh = "ring", startLifetime = 0.95, startSize = 2.1, sizeOverLife = effect.curve(0, 0.7, 0.15, 1, 1, 1),
        startColor = "58C8B0", endColor = "2F948200",
    }),
    wave("First", 0, 6), wave("Second", 0.16, 6), wave("Third", 0.32, 6),
    effect.burst("Dust", {
        material = "puff", position = { 0, 0.15, 0 }, rotation = effect.up, shapeSize = { 1.7, 1.7, 0 }, spread = 70,
        startDelay = 0.34, burst = 14, startLifetime = 0.5, startSpeed = 1.6, drag = 4, startSize = 0.8,
        variety = 0.5, sizeOverLife = effect.grow, startColor = "FFF6EA", endColor = "F0E0D000", sortingOrder = 1,
    }),
}
