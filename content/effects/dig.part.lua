-- Earth that flies where somebody digs.
local effect = include "effects/effect.part"

return object "Dig" {
    effect.stream("Earth", {
        material = "puff", rotation = effect.up, shapeSize = { 0.8, 0.8, 0 }, spread = 40, rate = 18,
        startLifetime = 0.7, startSpeed = 3.6, gravity = 0.5, startSize = 0.6, variety = 0.5,
        sizeOverLife = effect.curve(0, 0.6, 0.3, 1, 1, 0.4), startColor = "C89868", endColor = "8A6040",
    }),
}
