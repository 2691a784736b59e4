-- Sparks along a banner that wants to be read.
local effect = include "effects/effect.part"

return object "Shine" {
    effect.stream("Sparks", {
        material = "star", shape = "Box", shapeSize = { 380, 30, 0 }, rate = 10, startLifetime = 0.9, startSpeed = 0.02,
        startSize = 0.05, variety = 0.5, rotationSpeed = 60, sizeOverLife = effect.curve(0, 0, 0.3, 1, 1, 0),
        startColor = "FFCF73", endColor = "FFFFFF",
    }),
}
