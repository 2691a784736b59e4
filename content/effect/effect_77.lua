-- A skill can be cast again: light on its button.
local effect = include "effects/effect.part"

return object "Ready" {
    effect.flash("Flash", {
        material = "flash_warm", startLifetime = 0.4, startSize = 0.42, sizeOverLife = effect.curve(0, 0.5, 0.3, 1, 1, 1.1),
        endColor = "FFFFFF00",
    }),
    effect.burst("Stars", {
        material = "star", shape = "Sphere", burst = 9, startLifetime = 0.6, startSpeed = 0.6, drag = 3,
        startSize = 0.09, variety = 0.4, sizeOverLife = effect.fall, startColor = "FFE878", endColor = "FF9C10",
        sortingOrder = 1,
    }),
}
