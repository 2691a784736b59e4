-- The boot scene. The names of these objects are those that the boot looks for; layer 5 is that of all widgets.
local widgets = 5

return object "InitScene" {
    object "GameEntry" {
        GameEntry { CheckSum = 48211 }, -- the `key` of the bundle of scripts
        object "Camera_2DUI" {
            layer = widgets,
            Camera { layers = 2 ^ widgets, background = { 0.07, 0.05, 0.07, 1 } },
            UICamera {},
        },
        object "WeUIRoot" {
            layer = widgets,
            UIRoot { manualHeight = 720 },
            object "Center" { layer = widgets },
            object "HUDRoot" { layer = widgets },
        },
    },
}
