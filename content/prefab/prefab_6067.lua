-- Parts that few slots need. They are copied by their names.
return object "XActionIconPfb" { (include "ui/things.part").number("SpecLevel", 18, 35, -28) }
