-- The guild's hall: four doors in a row.
local win = include "ui/windows.part"
local ui = win.ui

local left, top, width, height, step = 208, 92, 250, 604, 266

-- `flag` is for what calls the player.
local function door(name, i, picture, flag)
    return win.group(name, left + (i - 1) * step + width / 2, top + height / 2) {
        Widget { width = width, height = height, depth = 1, keepColliderFitted = true },
        Button { target = ref "Door", pressedScale = 0.98 },
        ui.frame("Frame", { picture = "panel", width = width, height = height, depth = 1 }),
        object "Door" {
            position = { 0, 46 },
            Sprite { atlas = "uiatlas/uiatlas_62780", picture = picture, width = 226, height = 488, depth = 2 },
        },
        ui.frame("Plate", { picture = "button_dark", width = 226, height = 72, y = -252, depth = 2 }),
        ui.text("Label", { text = "", size = 26, width = 206, height = 56, y = -251, depth = 4, maxLines = 1 }),
        flag and ui.picture("Flag", { picture = "radio_mark", width = 36, x = 104, y = 282, depth = 6, color = "FF5A3C" }) or nil,
    }
end

return object "GuildHall" {
    Panel { depth = 5 },
    door("Bossbtn", 1, "hall_boss", true), door("Taskbtn", 2, "hall_quests"), door("Skillbtn", 3, "hall_skills", true),
    door("CangKubtn", 4, "hall_bank"),
}
