-- A piece has become finer.
return (include "effects/forged.part")("Finer", 20, "FFF1C8", "FFD25A")
