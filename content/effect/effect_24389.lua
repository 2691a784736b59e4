-- Somebody gets on his mount.
return (include "effects/dust.part") { size = 1.4, color = "FFE9A8", fades = "FFC04000" }
