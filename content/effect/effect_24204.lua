-- Suits: the older, the more.
return (include "effects/suit_light.part") {
    light = "quality_4", color = "F4E0FF", fades = "B57BE8", size = 0.9, speed = 1.4,
}
