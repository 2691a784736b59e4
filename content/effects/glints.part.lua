-- Glints in a window: `rate` of them in a second, `shapeSize` design pixels from the middle to each side. They float up
-- when it `rises`, and are golden unless `color` and `fades` say otherwise.
local effect = include "effects/effect.part"

return function(settings)
    return object "Glints" {
        effect.stream("Glints", {
            material = "star", shape = "Box", shapeSize = settings.shapeSize, rate = settings.rate, startLifetime = 1.1,
            rotation = settings.rises and effect.up or nil, startSpeed = settings.rises and 0.12 or 0,
            startSize = settings.size or 0.05, variety = 0.4, sizeOverLife = effect.curve(0, 0, 0.35, 1, 1, 0),
            startColor = settings.color or "FFF0A0", endColor = settings.fades or "FFA820", inWorld = false,
        }),
    }
end
