return (include "effects/gather.part") { flash = "star", motes = "star", size = 0.9, count = 5, color = "E8FFF8", fades = "58C8B0" }
