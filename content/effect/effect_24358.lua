-- Around the monster that is being caught.
return (include "effects/aura.part") { light = "chosen_foe", size = 1.2, color = "FFFFFF", fades = "A9D873" }
