-- The strip at the top of large windows. The ground behind all of the window belongs to it, too.
local win = include "ui/windows.part"
local ui = win.ui

-- Code puts the fourth one 630 to the left of the first, while the shop is open.
local function money(i, file, isBound)
    local width = 196
    return object("money" .. i) {
        position = { -210 * i, 0 }, active = i < 3,
        Sprite {
            atlas = ui.atlas, picture = "field", kind = "Sliced", width = width, height = 56, depth = 2,
            keepColliderFitted = true,
        },
        Button { pressedScale = 0.97 },
        ui.picture("moneyIcon", { picture = file, width = 38, x = 25 - width / 2, depth = 3 }),
        ui.picture("Knot", { picture = "knot", width = 38, x = 25 - width / 2, depth = 4, active = isBound or false }),
        ui.text("countLab", {
            text = "", width = 112, height = 40, x = width / 2 - 38, align = "Right", depth = 4, maxLines = 1,
        }),
        ui.picture("AddMoneyBtn", { picture = "plus", width = 30, x = width / 2 - 20, depth = 3, color = ui.color.accent }),
    }
end

return object "TopCommonGold" {
    object "Texture1" { TextureWidget { width = 1280, height = 720, depth = -6 } },
    win.strip(),
    win.picture("title", 24, 16, 48, ""),
    win.text("titleText", 82, 16, 168, 48, "", { size = 32, color = ui.color.accent }),
    win.button("wenhao", 262, 12, 56, 56, "?", { size = 28 }),
    win.group("Grid", 1082, 40) {
        money(0, "masonry_icon"), money(1, "masonry_icon", true), money(2, "gold_icon"), money(3, "honorScoreIcon"),
    },
    win.sign("ExitBtn", 1196, 12, "close"),
}
