-- Suits: the older, the more.
return (include "effects/aura.part") { light = "quality_3", color = "D8F0FF", fades = "5FAEF0", rate = 6 }
