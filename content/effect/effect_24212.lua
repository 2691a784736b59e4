-- Embers off the back of a dragon.
return (include "effects/trail.part") {
    motes = "flame", rate = 22, reach = { 1.2, 0.5, 0.6 }, lifetime = 0.8, size = 0.42, gravity = -0.12, fades = "F06A40",
}
