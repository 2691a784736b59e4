-- The boot scene. The names of these objects are those that the boot looks for. Layer 8 is that of all widgets; they
-- stand there without saying so.
local ui = include "ui/parts.part"
local widgets = 8
-- What the camera of the world sees of the layers: all that stands there, but nothing that is drawn into windows.
local world = 2 ^ 0 + 2 ^ 2 + 2 ^ 9 + 2 ^ 10 + 2 ^ 11 + 2 ^ 13 + 2 ^ 14

-- What windows hang on. It slides out by `x` and `y` before a scene changes, and in again.
local function side(name, x, y)
    return object(name) {
        ScreenAnchor { side = name },
        PositionTween { from = { x, y, 0 }, to = { 0, 0, 0 }, duration = 0.3, enabled = false },
    }
end

return object "InitScene" {
    object "GameEntry" {
        GameEntry {
            CheckSum = 48211, -- the `key` of the bundle of scripts
            LoginPassword = "204615", LoginSalt = "3fold7lantern", -- as game server and web gate know them
        },
        -- It looks a step far until the player arrives somewhere: the login has a camera of its own.
        object "Camera_Main" {
            tag = "MainCamera",
            Camera {
                layers = world, fieldOfView = 33, nearClip = 1, farClip = 2, depth = -2, background = { 0.07, 0.05, 0.07, 1 },
            },
        },
        object "Camera_2DUI" {
            Camera { layers = 2 ^ widgets, clear = "Depth", depth = 10 },
            UICamera {},
        },
        object "WeUIRoot" {
            UIRoot { manualHeight = 720 }, Palette(ui.palette),
            object "SquarePanel" {
                Panel {},
                side("TopLeft", -440, 0), side("Top", 0, 220), side("TopRight", 440, 0),
                side("Left", -440, 0), side("Right", 440, 0),
                side("BottomLeft", -440, 0), side("Bottom", 0, -220), side("BottomRight", 440, 0),
            },
            object "Windows" {},
            object "Center" {},
            object "HUDRoot" {},
        },
    },
}
