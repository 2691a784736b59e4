-- Who leads the others.
return (include "effects/aura.part") {
    light = "chosen_foe", shape = "petals", size = 1.5, motes = "flame", moteSize = 0.42, speed = 1.4, rate = 12,
    color = "FFFFFF", fades = "F06A40",
}
