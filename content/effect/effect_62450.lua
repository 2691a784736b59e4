-- A ring of light that the server lays on the ground of a place.
return (include "effects/aura.part") {
    light = "gate", color = "F4FFFF", fades = "78D8FF", size = 1.5, rate = 26, speed = 1.5, moteSize = 0.4,
}
