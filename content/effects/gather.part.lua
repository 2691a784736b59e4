-- Light that gathers in a hand before a cast: a flash, and motes of the cast's own kind.
local effect = include "effects/effect.part"

return function(settings)
    return object "Gather" {
        effect.flash("Flash", {
            material = settings.flash, startLifetime = 0.22, startSize = settings.size or 1.1,
            sizeOverLife = effect.curve(0, 0.5, 0.5, 1, 1, 0.4), endColor = "FFFFFF60",
        }),
        effect.burst("Motes", {
            material = settings.motes, shape = "Sphere", shapeSize = { 0.1, 0.1, 0.1 }, burst = settings.count or 9,
            startLifetime = 0.4, startSpeed = settings.speed or 2.6, drag = 4, gravity = settings.gravity or 0,
            startSize = 0.42, variety = 0.5, rotationSpeed = 120, sizeOverLife = effect.fall,
            startColor = settings.color or "FFFFFF", endColor = settings.fades or "FFFFFF", sortingOrder = 1,
        }),
    }
end
