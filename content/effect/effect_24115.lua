return (include "effects/gather.part") { flash = "flash_cold", motes = "flake", count = 12, gravity = 0.3 }
