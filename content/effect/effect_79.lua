-- On a thing that is better than what the player wears: sparks rise along its rim.
local effect = include "effects/effect.part"

return object "Better" {
    effect.stream("Sparks", {
        material = "star", rotation = effect.up, shapeSize = { 52, 52, 0 }, rate = 6, startLifetime = 1.1,
        startSpeed = 0.05, startSize = 0.045, variety = 0.4, sizeOverLife = effect.curve(0, 0, 0.3, 1, 1, 0),
        startColor = "D3F08D", endColor = "5DA63A",
    }),
}
