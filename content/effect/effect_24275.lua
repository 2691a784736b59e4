-- Beside the titles of the treasure window.
return (include "effects/glints.part") { shapeSize = { 560, 30, 0 }, rate = 5 }
