-- A mount is won. It plays in a window, where the screen is 2 high.
local effect = include "effects/effect.part"

return object "Won" {
    effect.burst("Stars", {
        material = "star", burst = 24, spread = 180, startLifetime = 1.2, startSpeed = 0.4, startSize = 0.16, variety = 0.5,
        rotationSpeed = 90, sizeOverLife = effect.curve(0, 0.4, 0.2, 1, 1, 0), startColor = "FFFFFF", endColor = "FFCF73",
    }),
}
