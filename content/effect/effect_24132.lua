return include "effects/wail.part"
