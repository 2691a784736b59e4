-- What the client looks for in the login scene: the camera, whose flight brings the windows in, and the sky, which it may
-- paint anew.
local world = 1 + 2 ^ 9 -- with figures

local function somebody(name, model, x, z, heading, clip)
    return object(name) { position = { x, 0, z }, rotation = { 0, heading, 0 }, Bystander { model = model, clip = clip } }
end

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
    somebody("Ilse", 304, 70.2, 70.4, 110, "talk"),
    somebody("Brandt", 306, 71.5, 69.8, 290, "idle"),
    somebody("Rowan", 301, 68.3, 72.4, 215, "idle"),
    somebody("Tomas", 303, 72.2, 75, 160, "idle"),
}
