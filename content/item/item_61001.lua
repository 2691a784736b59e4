-- Shows how far a skill reaches. The client gives it colour and size: its radius is 1.
return object "Range" {
    MeshRenderer { mesh = "effects/parts:ring", material = "effects/parts:shape" },
}
