-- The dungeons.
return include "windows/entrances/entrances.part" "Dungeons"
