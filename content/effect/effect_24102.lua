return include "effects/whirl.part"
