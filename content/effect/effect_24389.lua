return (include "effects/mount.part")("FFE9A0", "FFB040")
