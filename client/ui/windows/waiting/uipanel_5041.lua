local ui = include "ui/parts.part"

return object "ReadTip" {
    ui.panel "waiting",
    ui.picture("shade", { picture = "plain", width = 3000, height = 2000, color = "0D050A59", depth = 0, touch = true }),
    ui.picture("loadingimage", { picture = "again", width = 96, color = ui.color.accent, depth = 1 }),
}
