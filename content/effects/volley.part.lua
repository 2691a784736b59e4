-- Arrows that leave for the sky, faster and faster.
local effect = include "effects/effect.part"

return object "Volley" {
    effect.shape("Arrows", {
        mesh = "volley", material = "solid", inWorld = true, startLifetime = 0.42, startSize = 1, gravity = -7,
        endColor = "FFFFFF",
    }),
    effect.flash("Flash", {
        material = "star", startLifetime = 0.16, startSize = 1.5, startColor = "E8FFF8", endColor = "58C8B0",
    }),
}
