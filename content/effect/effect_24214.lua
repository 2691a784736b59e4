return include "effects/found.part"
