-- Dust all around somebody who jumps on or off: `color` of the ring, `size`.
local effect = include "effects/effect.part"

return function(settings)
    local size = settings.size or 1
    return object "Dust" {
        effect.shape("Wave", {
            mesh = "ring", startLifetime = 0.4, startSize = 1.6 * size,
            sizeOverLife = effect.curve(0, 0.5, 0.4, 0.95, 1, 1), startColor = settings.color, endColor = settings.fades,
        }),
        effect.burst("Puffs", {
            material = "puff", position = { 0, 0.15, 0 }, rotation = effect.up, shape = "Disc",
            shapeSize = { 0.8 * size, 0.8 * size, 0 }, spread = 80, burst = 14, startLifetime = 0.7, startSpeed = 2.6,
            drag = 4, startSize = size, variety = 0.4, sizeOverLife = effect.curve(0, 0.7, 1, 1.1),
            startColor = "FFF6EA", endColor = "F0E0D000", sortingOrder = 1,
        }),
    }
end
