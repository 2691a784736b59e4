return (include "effects/aura.part") { light = "quality_2", color = "E8FFC8", fades = "8FCB62", size = 0.5, rate = 5 }
