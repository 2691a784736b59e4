return (include "effects/mount.part")("D8F0FF", "5FAEF0")
