-- That light has reached the bar.
return (include "effects/forged.part")("Landed", 10, "FFF1C8", "FFB347")
