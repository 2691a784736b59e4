-- The cards that make one a VIP, in place of the levels, and beside them what the chosen one brings.
local win = include "ui/windows.part"
local ui = win.ui
local soft, accent = ui.color.soft, ui.color.accent

-- --- The list. Code puts the first row at 299, 258 and the others 130 below each other. ---

local width, height = 540, 120
local row = object "cardItem" {
    active = false,
    Sprite { atlas = ui.atlas, picture = "row", kind = "Sliced", width = width, height = height, depth = 1, keepColliderFitted = true },
    ui.frame("select", { picture = "row_on", width = width, height = height, depth = 2, active = false }),
    object "icon-bg" { position = { -176, 0 }, TextureWidget { width = 158, height = 100, depth = 3 } },
    ui.text("name", { text = "", size = 28, x = -78, y = 22, width = 210, height = 40, align = "Left", depth = 4, maxLines = 1 }),
    ui.text("Label", { text = "", x = -78, y = -18, width = 210, height = 32, align = "Left", depth = 4, color = soft, maxLines = 1 }),
    ui.picture("Yuanbao", { picture = "masonry_icon", width = 36, x = 154, depth = 4 }),
    ui.text("cost", { text = "", size = 26, x = 178, width = 76, height = 40, align = "Left", depth = 4, color = accent, maxLines = 1 }),
}

-- --- The chosen card. Code puts lines 41 apart, the first one 124 to the left of their point and 121 above it. ---

local x, wide, middle = 592, 480, 832
local lines = include "features/vip/levels/lines.part" (x, 340, wide, 170, 124, 121)

-- "desc-3" goes with the first card. Code writes there what lies in it.
local function description(card)
    return object("desc-" .. 4 - card) {
        active = false, position = { 704 - 640, 360 - 246 },
        Sprite { atlas = "uiatlas/uiatlas_62960", picture = "card_" .. card, width = 160, height = 101, depth = 3 },
        ui.text("Contents", {
            text = "", size = 20, x = x - 704, y = 246 - 566, width = wide, height = 104, align = "Left", color = soft, maxLines = 4,
        }),
    }
end

return object "vipCard" {
    active = false, position = { 184, 0 }, -- beside the tabs; all places here are counted without them
    win.plate("Strip", 24, 92, 1048, 88),
    object "titleSprite" { position = { 72 - 640, 360 - 136 }, Sprite { atlas = ui.atlas, picture = "title_vip", width = 56, height = 56, depth = 3 } },
    win.text("costTitle", 116, 112, 900, 48, "", { size = 24, color = soft }),
    row,

    object "bg1" { position = { middle - 640, 360 - 256 }, TextureWidget { width = wide, height = 220, depth = -2 } },
    object "Texture1" { position = { 704 - 640, 360 - 246 }, TextureWidget { width = 180, height = 180, depth = -1 } },
    description(1), description(2), description(3),
    object "viptitle" { position = { 950 - 640, 360 - 226 }, Sprite { atlas = "uiatlas/uiatlas_62900", picture = "vip_1", depth = 3 } },
    object "viptitleDesp" {
        win.text("titleAttackLabel", 828, 262, 244, 32, "", { align = "Center", color = soft }),
    },
    win.text("viptip", x, 302, wide, 36, "", { color = soft }),
    lines,
    win.button("btn-bg", x, 632, 200, 60, ""),
    win.gold("get-btn", 812, 628, 260, ""),
    object "ConmonContent" {
        win.text("WarnLabel", 29, 620, width, 60, "", { size = 20, color = ui.color.faint, maxLines = 2 }),
    },
}
