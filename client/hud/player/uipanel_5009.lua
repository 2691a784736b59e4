-- The player himself, and two lines of notices in the middle of the screen. The sample game's script fills "Hp", "Mp"
-- and "VIP", and opens the list of what works on him and that of whom he attacks.
local win = include "ui/windows.part"
local ui = win.ui
win.hang "TopLeft"

-- What changes flashes.
local function money(name, x, width)
    return win.text(name, x, 94, width, 22, "", {
        size = 18, TweenColorEx { from = ui.color.text, to = ui.color.accent, duration = 0.6, enabled = false },
    })
end

return object "MainPlayerInfo" {
    ui.panel "main",
    win.plate("Back", 48, 12, 394, 102),
    win.round("RoleHeadTex", 12, 12, 92, "helmet", { fill = true }),
    win.picture("SpriteVIP", 76, 8, 30, "11000190", { active = false, depth = 5 }),
    win.picture("SpriteFood", 8, 82, 30, "heart", { active = false, depth = 5, color = ui.color.bad }),
    win.frame("LevelBack", 66, 78, 42, 32, "field", { depth = 4 }),
    win.text("Level", 68, 78, 38, 32, "", { align = "Center", size = 18, color = ui.color.accent }),
    win.text("Name", 112, 10, 190, 28, "", { markup = false }),
    win.bar("Hp", 110, 37, 190, 18, 0, "E2574A"),
    win.text("HpText", 110, 35, 190, 22, "", { align = "Center", size = 18, effect = "Outline" }),
    win.bar("Mp", 110, 55, 190, 10, 0, "5B9BE8"),
    win.bar("Health", 110, 65, 190, 10, 0, ui.color.accent),
    win.picture("Sword", 109, 76, 18, "sword"), win.text("BattleValue", 129, 74, 100, 22, "", { size = 18 }),
    win.text("VIP", 232, 74, 68, 22, "", { align = "Right", size = 18, color = ui.color.accent }),
    win.picture("Coin", 108, 95, 20, "gold_icon"), money("Silver", 128, 90),
    win.picture("Gem", 214, 95, 20, "masonry_icon"), money("Gold", 234, 70),
    win.round("PkMode", 318, 12, 52, "heart", { word = "", room = 62 }),
    win.round("Buffs", 386, 12, 52, "arrow_up", { word = "", room = 62 }),
    object "Line" {
        ScreenAnchor { side = "Top", pixelOffset = { 0, -188 } },
        Panel { clips = true, clipSize = { 400, 28 } },
        object "LabelNotice" {
            active = false, position = { 200, 0 },
            PositionTween { enabled = false },
            Label {
                text = "", fontSize = 20, color = ui.color.text, fit = "GrowFreely", pivot = { 0, 0.5 },
                effect = "Outline",
            },
        },
    },
    win.text("LabelSystemMidNotice", 390, 204, 500, 40, "", {
        align = "Center", size = 24, effect = "Outline", color = ui.color.accent,
        ScreenAnchor { side = "Top", pixelOffset = { 0, -224 } },
        AlphaTween { from = 1, to = 0, duration = 1.8, enabled = false },
    }),
}
