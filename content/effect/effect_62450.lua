-- A ring of light that the server lays on the ground of a place.
return (include "effects/aura.part") {
    light = "quality_5", color = "FFF6C0", fades = "FFB347", size = 1.5, rate = 16, speed = 1.2,
}
