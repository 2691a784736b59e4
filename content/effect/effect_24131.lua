return include "effects/stampede.part"
