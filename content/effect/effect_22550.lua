-- Lights that rise from somebody who has fallen, behind the window in which he chooses how to get up.
return (include "effects/glints.part") {
    shapeSize = { 150, 0, 20 }, rate = 9, size = 0.06, rises = true, color = "E8F4FF", fades = "6FA8FF",
}
