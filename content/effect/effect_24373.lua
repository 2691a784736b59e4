-- Closes in on the enemy whom the player has chosen next.
local effect = include "effects/effect.part"

return object "Next" {
    effect.shape("Marker", {
        mesh = "marker", material = "chosen_foe", startLifetime = 0.35, startSize = 2.4,
        sizeOverLife = effect.curve(0, 1, 1, 0.45), startColor = "FFFFFF60", endColor = "FFFFFF",
    }),
}
