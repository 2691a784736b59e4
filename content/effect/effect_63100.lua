return include "effects/threat.part"
