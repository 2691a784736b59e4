-- Wings lose what they are made of.
return (include "effects/trail.part") {
    motes = "feather", rate = 7, reach = { 1.2, 0.4, 0.3 }, lifetime = 1.6, size = 0.7, spin = 70, gravity = 0.06,
}
