-- What the client looks for in the character selection. The camera stands to the left of whoever is shown, since the list
-- takes that side of the screen.
local world = 1 + 2 ^ 9 -- with figures

return object "Stage" {
    object "1001_Xuanrenjiemian" {
        object "Camera" {
            object "Main_Camera" {
                position = { 58.8, 2.9, 59.7 }, rotation = { 18, 48, 0 },
                Camera { fieldOfView = 31, nearClip = 0.2, farClip = 220, layers = world, depth = -1, background = "1C2140" },
            },
            -- A shade over the picture, from its middle on.
            object "CameraBC" { active = false, ScreenPicture { color = "FFFFFF00", size = { 1, 1 } } },
        },
        object "Actor" {
            position = { 64.05, 0, 63.1 },
            -- The figure's shade, away from the sun.
            object "Shade" {
                position = { 0.28, 0.01, -0.08 }, rotation = { 0, -15, 0 }, scale = { 0.85, 1, 0.5 },
                MeshRenderer { mesh = "effects/parts:disc", material = "scenery/shade" },
            },
        },
        object "Sky" {
            position = { 130, -20, 122 }, rotation = { 18, 48, 0 }, scale = 70,
            MeshRenderer { mesh = "scenery/plate", material = "scenery/sky" },
        },
    },
}
