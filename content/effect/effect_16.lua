-- A wash splashes over a piece.
return (include "effects/forged.part")("Splash", 22, "F0FBFF", "4AA8E8")
