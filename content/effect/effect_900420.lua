-- Around whoever sits and rests.
return (include "effects/aura.part") {
    light = "quality_2", size = 0.75, motes = "feather", speed = 0.5, rate = 4, color = "FFFFFF", fades = "7CCB4A",
}
