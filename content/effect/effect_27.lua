-- Stars around a round button that wants to be tapped.
local effect = include "effects/effect.part"

return object "Beckons" {
    effect.stream("Stars", {
        material = "star", shape = "Disc", shapeSize = { 46, 46, 0 }, rate = 14, startLifetime = 0.9, startSpeed = 0.05,
        startSize = 0.075, variety = 0.4, rotationSpeed = 60, sizeOverLife = effect.curve(0, 0, 0.3, 1, 1, 0),
        startColor = "D8FFA0", endColor = "58C84C",
    }),
}
