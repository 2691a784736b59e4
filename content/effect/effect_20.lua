-- A step of the forge has failed: a few dull sparks.
return (include "effects/forged.part")("Missed", 8, "C8CED8", "5C6B7C")
