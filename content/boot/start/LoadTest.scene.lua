-- Where developers try out the loader by hand: client/resources/helpers/loadtest.h tells what the buttons do.
local ui = include "boot/start/parts.part"

-- `x` and `y` of the top left corner, from that of the screen.
local function button(name, text, x, y, click)
    return ui.button(name, {
        text = text, size = 16, width = 100, height = 30, x = x + 50, y = -y - 15, click = click, enabled = click ~= nil,
    })
end

local function picture(name, y)
    return object(name) { position = { 150, -y }, TextureWidget { width = 300, height = 190 } }
end

return object "Scene" {
    object "Camera" {
        position = { 0, 1, 5 }, rotation = { 0, 180, 0 },
        Camera { fieldOfView = 33, layers = 2 ^ 9, background = ui.color.ground }, Light {},
    },
    object "Camera_2DUI" { Camera { layers = 2 ^ 8, clear = "Depth", depth = 10 }, UICamera {} },
    object "LoadTest" {
        UIRoot {}, Palette(ui.palette), Panel {}, loadtest {},
        object "Corner" {
            ScreenAnchor { side = "TopLeft" },
            button("LoadNow", "同步加载", 0, 30), -- it has nothing to do yet
            button("Load1", "异步加载", 0, 60, call("LoadTest", "Load1")),
            button("Load2", "异步加载2", 0, 120, call("LoadTest", "Load2")),
            button("Release1", "卸载", 200, 60, call("LoadTest", "Release1")),
            button("Release2", "卸载", 200, 120, call("LoadTest", "Release2")),
            picture("Texture1", 260), picture("Texture2", 460),
        },
    },
}
