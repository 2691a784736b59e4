-- On a thing of a high grade: two lights circle its icon, and more and more glints lie around them.
local effect = include "effects/effect.part"

return function(grade, color)
    local endless = 3600 -- seconds
    return object "Grade" {
        object "Lights" {
            rotation = effect.up,
            object "Turning" {
                RotationTween { to = { 0, 360, 0 }, duration = 3, style = "Loop" },
                ParticleSystem {
                    look = "Mesh", mesh = "effects/parts:comets", material = "effects/parts:shape", inWorld = false,
                    startDelay = 0.1, -- a list cuts it off with the next frame
                    burst = 1, rate = 0, duration = endless, startLifetime = endless, startSpeed = 0, startSize = 0.085,
                    startColor = color, endColor = color,
                },
            },
        },
        effect.stream("Glints", {
            material = "star", shape = "Box", shapeSize = { 32, 32, 0 }, rate = 1.5 * grade, startLifetime = 0.8,
            startSpeed = 0, startSize = 0.045, variety = 0.3, sizeOverLife = effect.curve(0, 0, 0.4, 1, 1, 0),
            startColor = color, endColor = color, inWorld = false, sortingOrder = 1,
        }),
    }
end
