-- Sparks of a lantern, around a weapon.
return (include "effects/trail.part") {
    motes = "star", rate = 7, lifetime = 0.9, size = 0.22, spin = 90, speed = 0.3, gravity = -0.05, color = "FFF0C8",
    fades = "FF9E38",
}
