-- The player is off to another scene.
local effect = include "effects/effect.part"

return object "Off" {
    effect.shape("Light", {
        mesh = "rays", inWorld = true, startLifetime = 0.6, startSize = 1, startColor = "FFFFFF",
        endColor = "7A60FF00",
    }),
    effect.shape("Ring", {
        mesh = "ring", position = { 0, 0.1, 0 }, startLifetime = 0.6, startSize = 1.2,
        startColor = "D8CCFF", endColor = "6A48F000",
    }),
}
