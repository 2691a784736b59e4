-- Somebody wise.
return (include "effects/aura.part") { light = "quality_5", color = "FFF6C0", fades = "FFB347" }
