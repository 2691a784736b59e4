-- Over the head of whoever sits and rests.
return (include "effects/trail.part") {
    motes = "plus", rate = 1.5, lifetime = 1.6, size = 0.3, gravity = -0.04, spin = 0, color = "FFFFFF", fades = "7CCB4A",
}
