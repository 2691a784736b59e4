-- Another player: his gear around himself, who he is, and what one can do with him.
local win = include "ui/windows.part"
local ui = win.ui
local things = include "ui/things.part"

local step = 84 -- from one cell to the next

-- A picture that this window has for itself.
local function own(name, file, size, y, depth)
    return object(name) {
        position = { 0, y },
        Sprite { atlas = "uiatlas/uiatlas_63050", picture = file, width = size, height = size, depth = depth },
    }
end

-- A column of gear. Code fills the grid with copies of the item.
local function column(name, x)
    return object(name) {
        object "item" { active = false },
        win.group("grid", x + 40, 168 + 40) { Grid { limit = 1, cellWidth = 80, cellHeight = step } },
    }
end

local function heading(name, label, x, y, width)
    return object(name) {
        win.text(label, x, y, width, 30, "", { size = 24, color = ui.color.accent }),
        win.frame("Line", x, y + 34, width, 2, "plain", { color = ui.color.line }),
    }
end

-- A line about him: code writes both the caption and what stands behind it.
local function fact(name, y)
    local caption = win.place(668, y, 398, 32)
    return object(name) {
        position = { caption.x - 199, caption.y },
        Label {
            text = "", fontSize = 22, color = ui.color.soft, width = 130, height = 32, fit = "Shrink", alignment = "Left",
            pivot = { 0, 0.5 }, depth = 6, maxLines = 1,
        },
        ui.text("Label", { text = "", x = 398, width = 260, height = 32, align = "Right", depth = 6, maxLines = 1 }),
    }
end

-- A page that lies where the columns are.
local function words(y)
    return win.text("Words", 316, y, 228, 60, "", { size = 20, align = "Center", color = ui.color.soft, maxLines = 2 })
end

local function switch(name, x, picture)
    return ui.button(name, win.place(x, 594, 80, 56, { own("Sprite", picture, 44, 1, 4) }))
end

return object "PlayerListUI" {
    ui.panel "windows",
    win.shade("Ground", -6),
    win.frame("Frame", 186, 46, 908, 628, "window", { depth = -5 }),
    object "attr" {
        win.text("name", 220, 74, 600, 48, "", { size = 32, color = ui.color.accent, markup = false }),
        object "fightattr" {
            win.picture("Sword", 776, 130, 40, "sword"),
            win.text("label", 822, 128, 160, 44, "", { size = 30, color = ui.color.accent }),
        },
    },
    win.sign("closeBtn", 996, 72, "close"),
    heading("title", "Sprite", 220, 126, 420),
    -- Whatever he carries may stick out behind the cells.
    object "model" {
        win.group("player", 430, 380) {
            Widget { width = 236, height = 420, depth = 1, keepColliderFitted = true },
            win.picture("Light", 250, 200, 360, "light", { color = "FFB34738", depth = -4 }),
            object "rtt" {
                TextureWidget { width = 420, height = 420, depth = 0 },
                object "ModelBG" { position = { 0, 170 }, TextureWidget { width = 236, height = 41, depth = -3 } },
            },
        },
    },
    column("leftequip", 220), column("rightequip", 560),
    object "spcequip" {
        active = false,
        win.group("shenfu0", 260, 208) {}, win.group("shenfu1", 600, 208) {},
        win.group("shenfu2", 260, 208 + step) {}, win.group("shenfu3", 600, 208 + step) {},
        words(592),
    },
    object "legendEquip" {
        active = false,
        win.group("grid", 260, 208) { Grid { direction = "Vertical", limit = 5, cellWidth = 340, cellHeight = step } },
        words(592),
    },
    switch("teshuBtn", 220, "special-btn"), switch("legendBtn", 560, "legendbtn_1"),
    object "mainInfo" {
        object "headbg" { win.picture("head", 664, 122, 96, "") },
        object "vip" {
            position = { 776 + 22 - 640, 360 - 196 },
            Sprite { atlas = "uiatlas/uiatlas_1603", picture = "", width = 44, height = 30, depth = 6 },
        },
        fact("Level", 236), fact("job", 276), fact("hanghui", 316),
    },
    object "button" {
        heading("Sprite", "Label", 668, 376, 398),
        object "item" {
            Sprite {
                atlas = ui.atlas, picture = "button_dark", kind = "Sliced", width = 398, height = 64, depth = 2,
                keepColliderFitted = true,
            },
            Button { normalPicture = "button_dark", pressedPicture = "button_dark_pressed", pressedScale = 0.97 },
            ui.text("label", { text = "", size = 24, width = 360, height = 48, y = 1, depth = 4 }),
        },
        ui.frame("select", { picture = "button_dark_pressed", width = 398, height = 64, depth = 3 }),
        win.group("grid", 867, 456) { Grid { limit = 1, cellWidth = 398, cellHeight = 72 } },
    },
    things.slot("EquipIcon", { own("bg", "0", 80, 0, things.depth.ground) }),
    object "LegendEquipCell" {
        things.slot("ActionIcon", { own("bg", "0", 80, 0, things.depth.ground) }),
    },
}
