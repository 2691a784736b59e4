local effect = include "effects/effect.part"

return object "Spark" {
    effect.stream("Tail", {
        material = "star", shape = "Sphere", shapeSize = { 0.12, 0.12, 0.12 }, rate = 45, startLifetime = 0.3,
        startSpeed = 0.5, startSize = 0.62, variety = 0.4, rotationSpeed = 200,
        sizeOverLife = effect.curve(0, 1, 1, 0.1), startColor = "D8F4FF", endColor = "5A62F0",
    }),
    effect.stream("Ball", {
        material = "flash_cold", inWorld = false, burst = 1, rate = 24, startLifetime = 0.09, startSpeed = 0,
        startSize = 1.15, variety = 0.25, endColor = "FFFFFF", sortingOrder = 1,
    }),
}
