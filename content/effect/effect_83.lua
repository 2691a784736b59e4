-- Light that goes out from the button to which the tutorial points.
local effect = include "effects/effect.part"

return object "Here" {
    effect.stream("Light", {
        material = "flash_warm", rate = 1.4, startLifetime = 0.9, startSpeed = 0, startSize = 0.42,
        sizeOverLife = effect.curve(0, 0.3, 1, 1), startColor = "FFE878C0", endColor = "FFB04000",
    }),
    effect.stream("Stars", {
        material = "star", shape = "Disc", shapeSize = { 44, 44, 0 }, rate = 9, startLifetime = 0.8, startSpeed = 0.05,
        startSize = 0.09, variety = 0.4, rotationSpeed = 60, sizeOverLife = effect.curve(0, 0, 0.3, 1, 1, 0),
        startColor = "FFE878", endColor = "FF9C10", sortingOrder = 1,
    }),
}
