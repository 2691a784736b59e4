-- Somebody gets off his mount.
return (include "effects/dust.part") { color = "E8F4FF", fades = "9CC4E800" }
