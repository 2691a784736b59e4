return (include "effects/pointer.part")("person")
