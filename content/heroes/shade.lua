return object "Shadow" {
    scale = { 0.72, 1, 0.6 }, position = { 0, -0.04, 0 },
    MeshRenderer { mesh = "effects/parts:disc", material = "scenery/shade" },
}
