-- What stands beside the lines of a VIP level: a picture or a figure, and what the level's title is worth. The window's
-- text takes them in one by one, as code looks for them.
local win = include "ui/windows.part"
local ui = win.ui

local x, y = 378, 420 -- the middle
local atlas = "uiatlas/uiatlas_62900"
local texture, room = 1024, 370 -- a figure's texture shows in its own size

local figure = win.group("ModelPanel", x, y) {
    scale = room / texture,
    object "Model" { active = false, TextureWidget { width = texture, height = texture, depth = 3, keepColliderFitted = true } },
}

return {
    win.group("arrowPanel", x, y) {
        object "pic" {
            Panel { depth = 5 }, -- it floats, and nothing else need be drawn anew
            Sprite { atlas = atlas, picture = "vip_gift_1", width = 200, height = 200, depth = 3 },
            PositionTween { duration = 1.8, style = "PingPong" },
            object "textSprite" { active = false, position = { 0, -112 }, Sprite { atlas = atlas, picture = "", depth = 4 } },
        },
    },
    figure,
    object "viptitleDesp" {
        win.text("titleAttackLabel", 208, 590, 340, 32, "", { align = "Center", color = ui.color.soft }),
    },
}
