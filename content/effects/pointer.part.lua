-- An arrow on the ground that shows the way; it swings to and fro a little.
local effect = include "effects/effect.part"

return function(color)
    return object "Pointer" {
        effect.onGround {
            object "Arrow" {
                PositionTween { from = { 0, 0, -0.08 }, to = { 0, 0, 0.12 }, duration = 0.5, style = "PingPong" },
                MeshRenderer { mesh = "effects/parts:pointer", material = "effects/parts:" .. color },
            },
        },
    }
end
