-- On the button that hunts once more.
return (include "effects/glints.part") { shapeSize = { 112, 26, 0 }, rate = 4 }
