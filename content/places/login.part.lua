-- What the client looks for in the login scene: the camera, whose flight brings the windows in, and the sky, which it may
-- paint anew.
local world = 1 + 2 ^ 9 -- with figures

return object "Stage" {
    object "Main_Camera" {
        position = { 54.8, 7.2, 54 }, rotation = { 8.6, 43.8, 0 },
        Camera { fieldOfView = 31, nearClip = 0.5, farClip = 220, layers = world, depth = -1, background = "1C2140" },
        PositionTween {
            from = { 45, 13, 44 }, to = { 54.8, 7.2, 54 }, duration = 4,
            curve = { keys = { { time = 0, value = 0, leaving = 2.2 }, { time = 1, value = 1 } } },
        },
    },
    object "1000_Dengluchangjing" {
        object "TerrainData" {
            object "Big" {
                object "1000_Dengluchangjing10_02" {
                    position = { 126, 10.2, 128.1 }, rotation = { 11.8, 43.8, 0 }, scale = 64,
                    MeshRenderer { mesh = "scenery/plate", material = "scenery/sky" },
                },
            },
        },
    },
}
