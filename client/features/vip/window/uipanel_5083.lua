-- The VIP window. Each page stands in a text beside its classes; it has the room from 208, 92 to 1256, 696. The tabs are
-- at its left; below the first one, the levels are tabs themselves.
local win = include "ui/windows.part"
local ui = win.ui

-- Code makes the chosen one larger; here all fill their place.
local width, height = 168, 64
local function edge(share) return { target = ref "Place", share = share } end
local tab = object "page-btn" {
    active = false,
    Sprite {
        atlas = ui.atlas, picture = "no_select", kind = "Sliced", width = width, height = height, depth = 2,
        keepColliderFitted = true, leftEdge = edge(0), rightEdge = edge(1), bottomEdge = edge(0), topEdge = edge(1),
    },
    object "Place" { Widget { width = width, height = height } },
    object "label" {
        ui.text("Label", { text = "", size = 24, width = 152, height = 48, depth = 3, maxLines = 1 }),
    },
    ui.picture("flag", { picture = "radio_mark", width = 30, x = 72, y = 20, depth = 4, color = "FF5A3C", active = false }),
}

return object "VipUI" {
    ui.panel "windows",
    object "RootWin" {
        win.ground(),
        win.group("Tabs", 108, 124) {}, -- where the first one stands
        tab,
        include "features/vip/levels/levels.part",
        include "features/vip/charge/charge_page.part",
        include "features/vip/welfare/welfare_page.part",
    },
}
