-- What is left of the festival.
return (include "effects/trail.part") {
    motes = "flake", rate = 14, reach = { 0.4, 0.3, 0.4 }, lifetime = 1.2, size = 0.42, spin = 240, gravity = 0.12,
    color = "FFD060", fades = "F0609C",
}
