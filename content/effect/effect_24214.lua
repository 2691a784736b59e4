-- Over the head of somebody who digs.
return (include "effects/trail.part") {
    motes = "star", rate = 5, reach = { 0.25, 0.1, 0.25 }, lifetime = 1, size = 0.4, spin = 90, gravity = -0.05,
    color = "FFE878", fades = "FF9C10",
}
