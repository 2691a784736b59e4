-- Light on the ground around somebody special, with motes that rise from it. `shape` is "ring" unless told otherwise.
local effect = include "effects/effect.part"

return function(settings)
    local size = settings.size or 0.8
    return object "Aura" {
        effect.onGround {
            object "Ring" {
                scale = size,
                RotationTween { to = { 0, 360, 0 }, duration = 8, style = "Loop" },
                MeshRenderer {
                    mesh = "effects/parts:" .. (settings.shape or "ring"),
                    material = "effects/parts:" .. settings.light,
                },
            },
        },
        effect.stream("Motes", {
            material = settings.motes or "star", position = { 0, 0.1, 0 }, rotation = effect.up,
            shapeSize = { size, size, 0 }, spread = 4, rate = settings.rate or 9, startLifetime = 1.3,
            startSpeed = settings.speed or 1, startSize = settings.moteSize or 0.34, variety = 0.45,
            rotationSpeed = 60, sizeOverLife = effect.curve(0, 0, 0.25, 1, 1, 0), startColor = settings.color,
            endColor = settings.fades or settings.color, sortingOrder = 1,
        }),
    }
end
