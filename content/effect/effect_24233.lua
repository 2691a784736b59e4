return (include "effects/trail.part") {
    motes = "flame", rate = 20, reach = { 1.3, 0.5, 0.3 }, lifetime = 1, size = 0.36, gravity = -0.06, color = "FFF6D0",
    fades = "F06A40",
}
