-- The player and his things: pages in a column, what he wears, and room for the page itself at the right.
local win = include "ui/windows.part"
local ui = win.ui
local things = include "ui/things.part"

-- Code sets the size of its letters to 52: here they become 24.
local small = 24 / 52
local page = win.place(24, 92, 168, 64, {
    picture = "no_select", depth = 2, touch = true, active = false,
    object "label" {
        scale = small,
        Label {
            fontSize = 52, color = ui.color.text, width = 152 / small, height = 48 / small, depth = 3, maxLines = 1,
        },
    },
    ui.picture("flag", { picture = "radio_mark", width = 30, x = 72, y = 20, depth = 4, color = "FF5A3C", active = false }),
})

-- What is worn in a place; the light tells weapons from the rest.
local function cell(name, x, y, settings)
    settings.position = { x + 40 - 640, 360 - y - 40 }
    settings[#settings + 1] = object "cellBg" {
        active = false,
        ui.picture("Light", { picture = "light", width = 132, color = "FFB34738", depth = 1 }),
    }
    settings[#settings + 1] = things.slot "ActionIcon"
    return object(name)(settings)
end

return object "RolePropUI" {
    ui.panel "windows",
    object "RootWin" {
        win.ground "2A2023",
        object "scrollbg" {
            object "left-scroll" {
                ui.frame("btn", page),
                win.group("grid", 108, 124) { Grid { limit = 1, cellWidth = 168, cellHeight = 72 } },
            },
        },
        object "RoleModelPanel" {
            win.picture("Light", 229, 120, 520, "light", { color = "FFB34740", depth = -4 }),
            win.picture("Emblem", 399, 284, 180, "emblem", { color = "FFFFFF30", depth = -3 }),
        },
        object "EquipPanel" {
            object "attr" {
                win.text("name", 216, 88, 260, 40, "", { size = 26 }),
                win.text("lv", 216, 124, 100, 32, "", { color = ui.color.soft }),
                win.picture("Power", 614, 98, 36, "sword"),
                object "fight" {
                    win.text("label", 652, 92, 110, 48, "", { align = "Right", size = 30, color = ui.color.accent }),
                },
            },
            object "EquipPanel" {
                cell("EquipCell", 0, 0, { active = false }),
                win.group("equipnode", 256, 204) {
                    Grid { direction = "Vertical", limit = 5, cellWidth = 466, cellHeight = 90 },
                },
                cell("EquipCell10", 216, 614, {}),
                cell("EquipCell11", 682, 614, {}),
            },
        },
    },
}
