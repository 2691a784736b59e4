-- A piece has become part of a suit.
return (include "effects/forged.part")("Joined", 26, "F0F4FF", "B070FF")
