-- The loading view. The background is only there until "gameLoading.png" has been read, which the update may replace.
local ui = include "boot/start/parts.part"

return object "S_LoadScene" {
    object "Loadbg" {
        Panel { depth = 0 },
        object "loadscenebg" { TextureWidget { texture = "background", width = 1280, height = 960 } },
    },
    object "LoadPanel" {
        Panel { depth = 1 },
        object "name" {
            ScreenAnchor { side = "TopLeft", pixelOffset = { 190, -92 } },
            TextureWidget { texture = "name", width = 270, height = 129 },
        },
        object "shade" {
            rotation = { 0, 0, 180 },
            ScreenAnchor { side = "Bottom", pixelOffset = { 0, 110 } },
            ui.picture("fade", { picture = "fade", width = 3000, height = 220, color = "140A17D9", depth = 0 }),
        },
        ui.bar("progressbar", { width = 860, ScreenAnchor { side = "Bottom", pixelOffset = { 0, 84 } } }),
        ui.text("progress", {
            text = "", size = 21, width = 1100, height = 34, effect = "Outline",
            ScreenAnchor { side = "Bottom", pixelOffset = { 0, 46 } },
        }),
    },
}
