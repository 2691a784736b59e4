return include "effects/cheer.part"
