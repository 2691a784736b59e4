-- The material is gone, and the piece is as it was.
return (include "effects/forged.part")("NoFiner", 8, "C8CED8", "5C6B7C")
