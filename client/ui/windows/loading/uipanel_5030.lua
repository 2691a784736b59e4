-- Sometimes another background takes the place of this one. Both are 4:3, so that they fill every screen.
local ui = include "ui/parts.part"

return object "LoadSceneUI" {
    ui.panel "loading",
    object "blacklayer" {
        TextureWidget { width = 3000, height = 2000, color = "000000", depth = 0, keepColliderFitted = true },
    },
    object "Loadbg" {
        object "loadscenebg" {
            TextureWidget { texture = "scenery/loading", width = 1280, height = 960, depth = 1 },
            object "LOGO" {
                ScreenAnchor { side = "Top", pixelOffset = { 0, -92 } },
                TextureWidget { width = 270, height = 129, depth = 2 },
            },
        },
    },
    object "LoadPanel" {
        object "sky" {
            ScreenAnchor { side = "Top", pixelOffset = { 0, -150 } },
            ui.picture("fade", { picture = "fade", width = 3000, height = 300, color = "140A17FF", depth = 1 }),
        },
        object "shade" {
            rotation = { 0, 0, 180 },
            ScreenAnchor { side = "Bottom", pixelOffset = { 0, 160 } },
            ui.picture("fade", { picture = "fade", width = 3000, height = 320, color = "140A17FF", depth = 3 }),
        },
        ui.text("smalltips", {
            text = "", size = 22, width = 860, height = 64, effect = "Outline", depth = 6,
            ScreenAnchor { side = "Bottom", pixelOffset = { 0, 134 } },
        }),
        object "progressbar" {
            ScreenAnchor { side = "Bottom", pixelOffset = { 0, 80 } },
            ui.bar("Bar", { width = 860, depth = 5 }),
        },
        ui.text("progress", {
            text = "", size = 22, width = 860, height = 34, effect = "Outline", depth = 6,
            ScreenAnchor { side = "Bottom", pixelOffset = { 0, 42 } },
        }),
    },
}
