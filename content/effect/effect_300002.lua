-- Somebody is hit.
return (include "effects/gather.part") { flash = "flash_warm", size = 0.9, motes = "star", count = 6, fades = "F0A040" }
