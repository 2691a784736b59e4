-- Small things that somebody loses all the time: it hangs on a foot, a wing, a tail, and they stay behind.
local effect = include "effects/effect.part"

return function(settings)
    return object "Trail" {
        effect.stream("Motes", {
            material = settings.motes, shape = "Box", shapeSize = settings.reach or { 0.15, 0.15, 0.15 },
            rate = settings.rate or 10, startLifetime = settings.lifetime or 0.9, startSpeed = settings.speed or 0.4,
            gravity = settings.gravity or 0.05, drag = 1, startSize = settings.size or 0.34, variety = 0.5,
            rotationSpeed = settings.spin or 90, sizeOverLife = effect.curve(0, 0.3, 0.15, 1, 0.7, 0.9, 1, 0),
            startColor = settings.color or "FFFFFF", endColor = settings.fades or settings.color or "FFFFFF",
        }),
    }
end
