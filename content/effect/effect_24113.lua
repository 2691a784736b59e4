return (include "effects/gather.part") { flash = "flash_warm", motes = "flame", size = 1.4, gravity = -0.3 }
