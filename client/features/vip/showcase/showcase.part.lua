-- What stands beside the lines of a VIP level: a picture or a figure, and what the level's title is worth. The window's
-- text takes them in one by one, as code looks for them.
local win = include "ui/windows.part"
local ui = win.ui

local x, y = 378, 420 -- the middle
local atlas = "uiatlas/uiatlas_62900"

return {
    win.group("arrowPanel", x, y) {
        object "pic" {
            Sprite { atlas = atlas, picture = "vip_gift_1", width = 200, height = 200, depth = 3 },
            object "textSprite" { active = false, position = { 0, -112 }, Sprite { atlas = atlas, picture = "", depth = 4 } },
        },
    },
    win.group("ModelPanel", x, y) {
        object "Model" { active = false, TextureWidget { width = 340, height = 380, depth = 3, keepColliderFitted = true } },
    },
    object "viptitleDesp" {
        win.text("titleAttackLabel", 208, 580, 340, 32, "", { align = "Center", color = ui.color.soft }),
    },
}
