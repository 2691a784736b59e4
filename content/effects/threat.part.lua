-- Where a blow is about to land: the ring fills until it does. Radius 4, two seconds.
local effect = include "effects/effect.part"

local function sheet(name, mesh, growth, color, order)
    return effect.shape(name, {
        mesh = mesh, startLifetime = 2, startSize = 4, sizeOverLife = growth, startColor = color, endColor = color,
        sortingOrder = order,
    })
end

return object "Threat" {
    effect.onGround {
        sheet("Fill", "disc", effect.curve(0, 0.1, 1, 1), "FF5A28B0", 0),
        sheet("Edge", "ring", effect.curve(0, 1, 1, 1), "FF3A18A0", 1),
    },
}
