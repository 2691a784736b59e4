-- What flies off a piece in the forge: `light` is the colour of the blow, `ember` that of what cools.
local effect = include "effects/effect.part"

return function(name, sparks, light, ember)
    return object(name) {
        effect.flash("Light", {
            material = "flash_warm", startLifetime = 0.35, startSize = 0.34,
            sizeOverLife = effect.curve(0, 0.5, 0.3, 1, 1, 0.4), startColor = light, endColor = "FFFFFF20",
        }),
        effect.burst("Sparks", {
            material = "star", shape = "Sphere", shapeSize = { 24, 24, 1 }, burst = sparks, startLifetime = 0.7,
            startSpeed = 0.5, drag = 2, startSize = 0.06, variety = 0.4, sizeOverLife = effect.fall, startColor = light,
            endColor = ember, sortingOrder = 1,
        }),
    }
end
