-- The forge: its pages in a column, the gear that he wears beside them, and two rings behind the piece that a page works
-- on. A page that stands in front of them has a panel of its own, with a depth from 5 on.
local win = include "ui/windows.part"
local ui = win.ui
local things = include "ui/things.part"
local forge = "uiatlas/uiatlas_62500"
local soft = ui.color.soft

local page = win.page_button(26)

-- The mark of a socket.
local function socket(i)
    local x = 286 + 32 * i
    local function sprite(name, atlas, picture, size, color)
        return object(name) {
            Sprite { atlas = atlas, picture = picture, width = size, height = size, color = color or "FFFFFF", depth = 9 },
        }
    end
    return win.group("Jewel" .. i, x, 166) {
        ui.frame("Bg", { picture = "field", width = 28, depth = 8 }),
        sprite("Icon", forge, "redbs", 24), sprite("Lock", ui.atlas, "lock", 20, ui.color.faint),
    }
end

-- Each ring has a panel of its own: it turns all the time, and nothing else is filled anew for it.
local function ring(i, size)
    return object("round" .. i) {
        Panel { depth = i },
        Sprite { atlas = forge, picture = "round" .. i, width = size, height = size, color = "FFFFFFB0" },
    }
end

return object "StrengthenWindow" {
    ui.panel "windows",
    object "RootWin" {
        win.ground(),
        object "scrollbg" {
            object "left-scroll" {
                page,
                win.group("grid", 108, 124) { Grid { limit = 1, cellWidth = 168, cellHeight = 72 } },
            },
        },
    },
    object "EquipPanel" {
        object "CommonPanel" {
            win.group("ItemSell", 364, 139) {
                Widget { width = 312, height = 94, keepColliderFitted = true }, DragScroll {},
                win.frame("Row", 208, 92, 312, 94, "row", { depth = 0 }),
                win.frame("SelectImg", 208, 92, 312, 94, "row_on", { depth = 1 }),
                things.slot("ActionIcon", { x = -109, touch = false }),
                win.text("Item_Name1", 302, 100, 212, 36, "", { depth = 8, color = soft }),
                win.text("Item_Name2", 304, 142, 180, 30, "", { depth = 8, size = 20 }),
                win.picture("imageSprite1", 484, 146, 24, "lock", { depth = 8, color = ui.color.faint }),
                object "SuitAndJewel" {
                    active = false,
                    win.text("Name", 304, 96, 214, 32, "", { depth = 8 }),
                    win.text("WearTipLab", 304, 130, 184, 48, "", { depth = 8, size = 20, color = soft, maxLines = 2 }),
                    win.text("SuitTypeLab", 304, 124, 204, 26, "", { depth = 8, size = 18 }),
                    object "JewelGrid" { socket(1), socket(2), socket(3), socket(4) },
                },
                win.picture("flag", 488, 154, 28, "radio_mark", { depth = 9, color = "FF5A3C", active = false }),
            },
            win.group("Scroll View", 364, 399) {
                Panel { depth = 4, clips = true, clipSize = { 316, 614 }, clipSoftness = { 0, 6 } }, ScrollView {},
                win.group("Grid", 364, 139) { Grid { limit = 1, cellWidth = 312, cellHeight = 102 } },
            },
            win.group("Mid_Round", 706, 266) { ring(1, 260), ring(2, 260) },
            win.group("EffectPoint", 706, 266) { Widget { width = 2, height = 2 } },
            object "Nothing" {
                Panel { depth = 9 },
                win.text("Label", 924, 176, 300, 96, "", { align = "Center", color = soft, maxLines = 3 }),
            },
        },
    },
}
