-- A pet that is fond of somebody.
return (include "effects/trail.part") {
    motes = "plus", rate = 4, reach = { 0.3, 0.1, 0.3 }, lifetime = 1.2, size = 0.45, spin = 0, gravity = -0.1,
    color = "FFD8E4", fades = "FF7AA8",
}
