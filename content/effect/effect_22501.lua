return (include "effects/pointer.part")("quality_2")
