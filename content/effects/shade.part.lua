-- The spot of shade below a figure.
local effect = include "effects/effect.part"

return object "Shade" {
    effect.onGround {
        scale = 0.5,
        MeshRenderer { mesh = "effects/parts:disc", material = "effects/parts:shade" },
    },
}
