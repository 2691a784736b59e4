-- On the button that hunts once more.
return (include "effects/glints.part") { shapeSize = { 230, 52, 0 }, rate = 4 }
