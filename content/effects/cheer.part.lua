-- Stars for something that was done well, in the air.
local effect = include "effects/effect.part"

return object "Cheer" {
    effect.flash("Flash", {
        material = "flash_warm", startLifetime = 0.25, startSize = 2.2,
        sizeOverLife = effect.curve(0, 0.5, 0.3, 1, 1, 0.6), endColor = "FFFFFF20",
    }),
    effect.burst("Stars", {
        material = "star", shape = "Sphere", shapeSize = { 0.3, 0.3, 0.3 }, burst = 20, startLifetime = 0.9,
        startSpeed = 5, drag = 3, gravity = 0.25, startSize = 0.7, variety = 0.3, sizeOverLife = effect.fall,
        startColor = "FFF0A0", endColor = "FFA820", sortingOrder = 1,
    }),
}
