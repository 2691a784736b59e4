-- Of a suit, for somebody on his feet.
return (include "effects/aura.part") { light = "quality_3", color = "D8F0FF", fades = "5FAEF0", rate = 6 }
