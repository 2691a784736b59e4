-- The mount is strong enough to be called.
local effect = include "effects/effect.part"

return object "MountReady" {
    effect.stream("Motes", {
        material = "star", rotation = effect.up, shapeSize = { 28, 28, 0 }, rate = 9, startLifetime = 0.9,
        startSpeed = 0.12, startSize = 0.07, variety = 0.4, sizeOverLife = effect.curve(0, 0, 0.3, 1, 1, 0),
        startColor = "BFE8FF", endColor = "4A80FF",
    }),
}
