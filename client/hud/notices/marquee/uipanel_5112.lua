local win = include "ui/windows.part"
local ui = win.ui

local left, top, width, height = 420, 108, 440, 34

return object "SystemNotice" {
    Panel {
        block = true, sortingOrder = ui.order.main, clips = true, clipSize = { width, height }, clipSoftness = { 12, 0 },
        clipCenter = { left + width / 2 - 640, 360 - top - height / 2 },
    },
    win.plate("Background", left, top, width, height),
    ui.text("Label", { text = "", y = 360 - top - height / 2 }),
}
