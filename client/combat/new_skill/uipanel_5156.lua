-- The icon stands above the player until it flies away.
local win = include "ui/windows.part"
local ui = win.ui

return object "SkillOpenUI" {
    ui.panel "skill",
    object "RootWin" {
        position = { 0, 190 },
        object "bg" {
            Widget { width = 300, height = 200, keepColliderFitted = true },
            ui.plate("Plate", { picture = "field", width = 240, height = 48, y = -84 }),
            ui.text("Text", {
                text = "", size = 30, y = -84, width = 220, height = 40, color = ui.color.accent, effect = "Outline",
            }),
        },
        object "icon" {
            Sprite { width = 112, height = 112, depth = 3 },
            ui.frame("Rim", { picture = "slot_rim", width = 120, depth = 4, color = ui.rarity[1] }),
        },
    },
}
