return include "effects/dig.part"
