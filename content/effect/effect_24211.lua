-- Thunder under the hooves.
return (include "effects/trail.part") {
    motes = "flash_cold", rate = 12, lifetime = 0.35, size = 0.5, spin = 400, speed = 0.8, gravity = 0,
}
