-- A rebirth: feathers rain from a halo. It hangs between somebody's head and the camera.
return include "effects/revive.part"
