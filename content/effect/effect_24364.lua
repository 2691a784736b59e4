-- Behind the sign of a function that has just opened.
local effect = include "effects/effect.part"

return object "Opened" {
    effect.stream("Stars", {
        material = "star", shape = "Disc", shapeSize = { 150, 150, 0 }, rate = 18, startLifetime = 1.4, startSpeed = 0.04,
        startSize = 0.14, variety = 0.5, rotationSpeed = 50, sizeOverLife = effect.curve(0, 0, 0.3, 1, 1, 0),
        startColor = "FFE878", endColor = "FF9C10",
    }),
}
