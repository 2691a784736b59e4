-- Above the open chest.
return (include "effects/glints.part") { shapeSize = { 190, 0, 50 }, rate = 14, size = 0.07, rises = true }
