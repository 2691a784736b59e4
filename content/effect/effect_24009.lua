-- Stars around the switch for automatic combat, while that is on.
local effect = include "effects/effect.part"

return object "FightsByItself" {
    effect.stream("Stars", {
        material = "star", shape = "Disc", shapeSize = { 36, 36, 0 }, rate = 14, startLifetime = 0.8, startSpeed = 0.05,
        startSize = 0.11, variety = 0.4, rotationSpeed = 60, sizeOverLife = effect.curve(0, 0, 0.3, 1, 1, 0),
        startColor = "FFE878", endColor = "FF9C10",
    }),
}
