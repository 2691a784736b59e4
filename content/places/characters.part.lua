-- What the client looks for where characters are chosen: see client/presentation/heroes/CreateCharacterAnimManager.h.
-- Cameras stand to the left of whoever they look at, since the windows take that side of the screen.
local seen = 1 + 2 ^ 5 + 2 ^ 9 -- the place, whom the window shows, other figures

local function camera(name, place, isOn, more)
    return object(name) {
        active = isOn, position = place, rotation = { 8.5, 0, 0 },
        Camera { fieldOfView = 31, nearClip = 0.2, farClip = 220, layers = seen, depth = -1, background = "1C2140" },
        more,
    }
end

-- It flies with the hero of a class, and goes on as if somebody held it.
local function flying(class)
    local name = class .. "01"
    local flights = { "heroes:camear_" .. name .. "@0001", "heroes:camear_" .. name .. "@0002" }
    return camera("camera_" .. name, { 35.1, 7.8, 4.9 }, false, Animation { playsByItself = false, clips = flights })
end

return object "Stage" {
    object "1001_Xuanrenjiemian" {
        object "Actor" {},
        object "Camera" { flying(1), flying(2), flying(3) },
        -- The place, until the first hero comes.
        camera("Camera_All", { 35.1, 8.2, 3.6 }, true),
        -- With the shade of whoever stands there.
        camera("Camera_000", { 35.45, 7.8, 11.1 }, false, object "Shade" {
            position = { 1.3, -1.3, 7 }, rotation = { -8.5, 0, 0 }, scale = { 0.85, 1, 0.6 },
            MeshRenderer { mesh = "effects/parts:disc", material = "scenery/shade" },
        }),
        object "Sky" {
            position = { 42, 19, 112 }, scale = 78,
            MeshRenderer { mesh = "scenery/plate", material = "scenery/sky" },
        },
    },
}
