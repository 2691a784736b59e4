-- Dust and a ring of light around whoever gets on a mount or off it.
local effect = include "effects/effect.part"

return function(color, fades)
    return object "Mount" {
        effect.shape("Ground", {
            mesh = "ring", startLifetime = 0.5, startSize = 1.9, sizeOverLife = effect.curve(0, 0.4, 0.3, 0.9, 1, 1),
            startColor = color, endColor = fades .. "00",
        }),
        effect.burst("Dust", {
            material = "puff", position = { 0, 0.2, 0 }, rotation = effect.up, shape = "Disc",
            shapeSize = { 0.7, 0.7, 0 }, burst = 14, startLifetime = 0.6, startSpeed = 3.5, drag = 4, startSize = 1.1,
            variety = 0.4, sizeOverLife = effect.curve(0, 0.6, 1, 1.2), endColor = "F0E0D000", sortingOrder = 1,
        }),
    }
end
