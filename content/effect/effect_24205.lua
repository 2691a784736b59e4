return (include "effects/suit_light.part") {
    light = "quality_5", shape = "petals", color = "FFF6C0", fades = "FFB347", size = 1, rate = 14, speed = 1.8, moteSize = 0.42,
}
