-- Beside the titles of the treasure window.
return (include "effects/glints.part") { shapeSize = { 260, 16, 0 }, rate = 4 }
