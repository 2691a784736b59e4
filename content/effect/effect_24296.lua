-- Embers around the tip of the guild war.
local effect = include "effects/effect.part"

return object "CallsToWar" {
    effect.stream("Embers", {
        material = "star", shape = "Disc", shapeSize = { 28, 28, 0 }, rate = 12, startLifetime = 0.8, startSpeed = 0.05,
        startSize = 0.06, variety = 0.4, rotationSpeed = 60, sizeOverLife = effect.curve(0, 0, 0.3, 1, 1, 0),
        startColor = "FFCF73", endColor = "E2574A",
    }),
}
