-- The shade below everybody who walks.
return object "Shade" {
    object "Disc" {
        scale = 0.5,
        MeshRenderer { mesh = "effects/parts:disc", material = "effects/parts:shade" },
    },
}
