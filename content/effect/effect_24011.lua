-- Above the open chest.
return (include "effects/glints.part") { shapeSize = { 95, 0, 25 }, rate = 14, size = 0.07, rises = true }
