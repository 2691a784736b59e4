return (include "effects/trail.part") {
    motes = "star", rate = 16, reach = { 1.3, 0.5, 0.3 }, lifetime = 0.7, size = 0.6, gravity = 0, color = "FFFFFF",
    fades = "A8B8E8",
}
