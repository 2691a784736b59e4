return (include "effects/pointer.part")("player")
