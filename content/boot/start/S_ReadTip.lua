local ui = include "boot/start/parts.part"

return object "S_ReadTip" {
    Panel { depth = 50 },
    ui.picture("loadingimage", { picture = "ring", width = 72 }),
}
