-- The light that flies from a piece in the forge to the bar of its experience.
local effect = include "effects/effect.part"

return object "Flying" {
    effect.stream("Trail", {
        material = "star", shapeSize = { 4, 4, 0 }, rate = 60, startLifetime = 0.35, startSpeed = 0.01, startSize = 0.09,
        variety = 0.3, sizeOverLife = effect.curve(0, 1, 1, 0), startColor = "FFF1C8", endColor = "FF8A2E",
    }),
}
