return (include "effects/gather.part") { flash = "flash_cold", motes = "star", color = "D8F4FF", fades = "5A62F0" }
