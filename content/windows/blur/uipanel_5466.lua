-- The world behind a window, blurred: CameraBlur takes the still and shows it here. Both parts rest until then.
local ui = include "ui/parts.part"

return object "BlurBgUI" {
    Panel { block = true, sortingOrder = ui.order.windows - 1 }, -- behind all windows, before the main screen
    object "Still" { TextureWidget { width = 1280, height = 720, enabled = false } },
    -- A little darker than the world, and it takes the taps that miss the window.
    object "Mask" {
        Sprite {
            atlas = ui.atlas, picture = "plain", kind = "Sliced", color = "140F1050", width = 1280, height = 720,
            depth = 1, keepColliderFitted = true, enabled = false,
        },
    },
}
