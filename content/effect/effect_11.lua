-- In the middle of the forge's rings: embers rise for as long as something lies there.
local effect = include "effects/effect.part"

return object "Embers" {
    effect.stream("Embers", {
        material = "star", rotation = effect.up, shape = "Box", shapeSize = { 180, 180, 0 }, rate = 7, startLifetime = 1.8,
        startSpeed = 0.05, startSize = 0.04, variety = 0.5, sizeOverLife = effect.curve(0, 0, 0.3, 1, 1, 0),
        startColor = "FFD88A", endColor = "E0662A",
    }),
}
