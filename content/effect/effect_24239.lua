-- Sparks and clods around the spade.
return (include "effects/trail.part") {
    motes = "flame", rate = 16, reach = { 0.5, 0.1, 0.5 }, lifetime = 0.6, size = 0.4, spin = 180, gravity = -0.15,
    color = "FFD060", fades = "F0502C",
}
