-- The player himself, and two lines of notices in the middle of the screen. The sample game's script fills "Hp", "Mp"
-- and "VIP", and opens the list of what works on him.
local win = include "ui/windows.part"
local ui = win.ui
win.hang "TopLeft"

-- What changes flashes.
local function money(name, x, width)
    return win.text(name, x, 88, width, 24, "", {
        size = 18, TweenColorEx { from = ui.color.text, to = ui.color.accent, duration = 0.6, enabled = false },
    })
end

return object "MainPlayerInfo" {
    ui.panel "main",
    win.plate("Back", 48, 12, 260, 102),
    win.round("RoleHeadTex", 12, 12, 92, "helmet"),
    win.picture("SpriteVIP", 76, 8, 30, "11000190", { active = false, depth = 5 }),
    win.picture("SpriteFood", 8, 82, 30, "heart", { active = false, depth = 5, color = ui.color.bad }),
    win.frame("LevelBack", 66, 78, 42, 32, "field", { depth = 4 }),
    win.text("Level", 68, 78, 38, 32, "", { align = "Center", size = 20, color = ui.color.accent }),
    win.text("Name", 112, 13, 128, 30, ""),
    win.text("VIP", 242, 13, 60, 30, "", { align = "Right", size = 20, color = ui.color.accent }),
    win.bar("Hp", 110, 43, 190, 20, 0, "E2574A"),
    win.text("HpText", 110, 42, 190, 22, "", { align = "Center", size = 18, effect = "Outline" }),
    win.bar("Mp", 110, 62, 190, 14, 0, "5B9BE8"),
    win.bar("Health", 110, 75, 190, 14, 0, ui.color.accent),
    win.picture("Sword", 109, 91, 18, "sword"), win.text("BattleValue", 128, 88, 46, 24, "", { size = 18 }),
    win.picture("Coin", 174, 91, 18, "coin"), money("Silver", 193, 56),
    win.picture("Gem", 249, 91, 18, "gem"), money("Gold", 268, 38),
    win.round("Buffs", 374, 12, 52, "arrow_up"),
    object "Line" {
        ScreenAnchor { side = "Top", pixelOffset = { 0, -125 } },
        Panel { clips = true, clipSize = { 400, 34 } },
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
        AlphaTween { from = 1, to = 0, duration = 1.8, enabled = false },
        ScreenAnchor { side = "Center", pixelOffset = { 0, 136 } },
    }),
}
