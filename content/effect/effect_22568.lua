-- Stars around the mark of somebody who fights by himself.
local effect = include "effects/effect.part"

return object "FightsByItself" {
    effect.stream("Stars", {
        material = "star", shape = "Disc", shapeSize = { 18, 18, 0 }, rate = 9, startLifetime = 0.9, startSpeed = 0.03,
        startSize = 0.075, variety = 0.4, rotationSpeed = 60, sizeOverLife = effect.curve(0, 0, 0.3, 1, 1, 0),
        startColor = "FFE878", endColor = "FF9C10",
    }),
}
