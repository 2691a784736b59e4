-- Many finds at once burst out of the chest.
local effect = include "effects/effect.part"

return object "Opening" {
    effect.flash("Flash", {
        material = "flash_warm", startLifetime = 0.4, startSize = 1.6,
        sizeOverLife = effect.curve(0, 0.4, 0.3, 1, 1, 0.8), endColor = "FFFFFF00",
    }),
    effect.burst("Stars", {
        material = "star", shape = "Sphere", shapeSize = { 40, 20, 0 }, burst = 36, startLifetime = 1, startSpeed = 1.5,
        drag = 2, startSize = 0.11, variety = 0.5, sizeOverLife = effect.fall, startColor = "FFF0A0",
        endColor = "FFA820", sortingOrder = 1,
    }),
}
