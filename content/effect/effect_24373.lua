-- Closes in on the enemy whom the player has chosen next.
local effect = include "effects/effect.part"

return object "Next" {
    effect.shape("Ring", {
        mesh = "ring", startLifetime = 0.45, startSize = 2, sizeOverLife = effect.curve(0, 1, 1, 0.4),
        startColor = "FFC030", endColor = "FF5A3C80",
    }),
}
