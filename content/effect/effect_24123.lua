return (include "effects/gather.part") { flash = "flash_warm", motes = "star", count = 8, speed = 4, color = "FFF0B0", fades = "58C8B0" }
