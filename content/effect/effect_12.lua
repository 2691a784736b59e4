-- A step of the forge has succeeded.
return (include "effects/forged.part")("Struck", 22, "FFF1C8", "FF8A2E")
