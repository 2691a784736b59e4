-- Over the head of somebody who has done what he was asked for.
local effect = include "effects/effect.part"

return object "QuestDone" {
    effect.flash("Flash", {
        material = "flash_warm", startLifetime = 0.3, startSize = 2.2,
        sizeOverLife = effect.curve(0, 0.4, 0.3, 1, 1, 0.7), endColor = "FFFFFF20",
    }),
    effect.burst("Stars", {
        material = "star", shape = "Sphere", shapeSize = { 0.2, 0.2, 0.2 }, burst = 16, startLifetime = 1.1,
        startSpeed = 3.2, drag = 2.5, gravity = 0.25, startSize = 0.7, variety = 0.4, rotationSpeed = 120,
        sizeOverLife = effect.fall, startColor = "FFF0A0", endColor = "FFB020", sortingOrder = 1,
    }),
}
