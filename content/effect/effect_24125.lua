return include "effects/volley.part"
