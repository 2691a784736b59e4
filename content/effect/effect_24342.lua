-- Between the player and the monster that he catches.
return object "Catching" {
    CatchLine {},
    LineRenderer {
        material = "effects/parts:streak", points = {}, startWidth = 0.4, endWidth = 0.4, startColor = "A9D873",
        endColor = "FFCF73",
    },
}
