return (include "effects/trail.part") {
    motes = "star", rate = 6, reach = { 0.3, 0.2, 0.3 }, size = 0.3, gravity = -0.05, color = "FFF6C0", fades = "FFB347",
}
