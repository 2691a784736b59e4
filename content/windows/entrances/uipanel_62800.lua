-- The timed activities.
return include "windows/entrances/entrances.part" "Activities"
