return include "effects/shade.part"
