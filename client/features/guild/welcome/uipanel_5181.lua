-- Who has just joined the guild. The class makes five copies of the row and lets them stand 56 apart, which is little
-- for a finger; so the list stands there larger than it is authored.
local win = include "ui/windows.part"
local ui = win.ui

local larger = 1.25
local width, step = 686 / larger, 56

-- Somebody else has chosen the name.
local function cell(root, name, x, wide, settings)
    settings.text, settings.x, settings.align = "", x - width / 2, settings.align or "Left"
    settings.width, settings.height, settings.maxLines, settings.markup = wide, 28, 1, false
    settings.size = settings.size or 18
    return object(root) { ui.text(name, settings) }
end

return object "GuildWelcomeUI" {
    ui.panel "windows",
    win.shade("Ground", -6),
    object "Root" {
        win.frame("Frame", 246, 96, 788, 528, "window", { depth = -5, touch = true }),
        win.text("WelcomeTitle", 284, 128, 560, 48, "", { size = 32, color = ui.color.accent }),
        win.sign("CloseBtn", 936, 122, "close"),
        win.frame("Back", 284, 200, 712, 300, "field", {
            depth = -4, touch = true, DragScroll { view = ref "Root/WelcomeList/ScrollView" },
        }),
        win.group("WelcomeList", 640, 350) {
            scale = larger,
            object "ScrollView" {
                Panel {
                    depth = 10, clips = true, clipSize = { width + 8, 5 * step - 48 }, clipSoftness = { 0, 4 },
                },
                ScrollView {},
                object "ListWrapContent" { UIRecycleListExtend { itemSize = step } },
            },
        },
        ui.frame("WelcomeItem", {
            active = false, picture = "row", width = width, height = step - 6, touch = true, DragScroll {},
            cell("NameRoot", "Name", 12, 150, { size = 20 }),
            cell("VocatRoot", "Vocat", 172, 78, { color = ui.color.soft }),
            cell("LevelRoot", "Level", 254, 78, { color = ui.color.soft }),
            object "FightValueRoot" {
                ui.picture("Sign", { picture = "sword", width = 20, x = 346 - width / 2, depth = 3, color = ui.color.accent }),
                ui.text("FightValue", {
                    text = "", size = 18, x = 362 - width / 2, align = "Left", width = 74, height = 28, maxLines = 1,
                }),
            },
            ui.button("Btn", {
                x = width / 2 - 54, width = 100, height = 46, depth = 3,
                ui.text("Label", { text = "", size = 19, width = 88, height = 36, y = 1, depth = 4, maxLines = 1 }),
                DragScroll {},
            }),
        }),
        win.gold("OneKey", 736, 524, 260, ""),
    },
}
