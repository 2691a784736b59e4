-- A small light over the head of somebody who looks for treasure.
local effect = include "effects/effect.part"

return object "Found" {
    effect.stream("Light", {
        material = "flash_warm", position = { 0, 0.5, 0 }, inWorld = false, burst = 1, rate = 10, startLifetime = 0.2,
        startSpeed = 0, startSize = 0.9, variety = 0.3, endColor = "FFFFFF",
    }),
    effect.stream("Stars", {
        material = "star", position = { 0, 0.5, 0 }, shape = "Sphere", shapeSize = { 0.3, 0.3, 0.3 }, rate = 7,
        startLifetime = 0.6, startSpeed = 0.8, startSize = 0.35, variety = 0.4, sizeOverLife = effect.fall,
        startColor = "FFF0A0", endColor = "FFA820", sortingOrder = 1,
    }),
}
