-- In the forge's rings: embers rise for as long as the page is open.
local effect = include "effects/effect.part"

return object "Embers" {
    effect.stream("Embers", {
        material = "star", shape = "Disc", shapeSize = { 115, 115, 0 }, rate = 7, startLifetime = 1.8, startSpeed = 0.01,
        gravity = -0.012, startSize = 0.045, variety = 0.5, sizeOverLife = effect.curve(0, 0, 0.3, 1, 1, 0),
        startColor = "FFD88A", endColor = "E0662A",
    }),
}
