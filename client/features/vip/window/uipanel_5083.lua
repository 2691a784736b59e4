-- The VIP window. Each page stands in a text beside its classes; it has the room from 24, 92 to 1076, 696. At its right
-- are the tabs, and below them a banner with the window's name, which invites those who are no VIPs yet.
local win = include "ui/windows.part"
local ui = win.ui

-- Code gives copies their places, 86 apart, and 137 × 48 or 123 × 43 of these units.
local unit = 1.3
local tab = object "page-btn" {
    active = false, scale = unit,
    Sprite {
        atlas = ui.atlas, picture = "no_select", kind = "Sliced", width = 123, height = 43, depth = 2, pivot = { 0.635, 0.5 },
        keepColliderFitted = true,
    },
    object "label" {
        position = { -17, 0 }, scale = 1 / unit,
        ui.text("Label", { text = "", size = 24, width = 140, height = 44, depth = 3, maxLines = 1 }),
    },
    ui.picture("flag", { picture = "radio_mark", width = 24, x = 34, y = 14, depth = 4, color = "FF5A3C", active = false }),
}

return object "VipUI" {
    ui.panel "windows",
    object "RootWin" {
        win.ground(),
        object "BackGround" {
            object "Sprite" {
                object "Texture" { position = { 1179 - 640, 360 - 446 }, TextureWidget { width = 152, height = 292, depth = -3 } },
            },
        },
        win.text("Logo", 1115, 394, 128, 44, "", { size = 30, color = ui.color.accent, align = "Center", effect = "Outline" }),
        object "title" {
            win.text("Label", 1123, 438, 112, 120, "", { size = 18, align = "Center", maxLines = 5 }),
        },
        tab,
        include "features/vip/levels/levels.part",
        include "features/vip/charge/charge_page.part",
        include "features/vip/welfare/welfare_page.part",
    },
}
