-- Who plays together with the player, and who stands near enough to be asked.
local win = include "ui/windows.part"
local ui = win.ui

local members, strangers = {}, {}
for i = 1, 5 do
    local y = 176 + 78 * (i - 1)
    members[i] = win.frame("Row" .. i, 216, y, 432, 72, "row", {
        touch = true, active = false,
        ui.picture("Sign", { picture = "person", width = 44, x = -184, depth = 3 }),
        ui.text("Name", { text = "", x = -152, y = 14, align = "Left", width = 216, height = 30, depth = 3, maxLines = 1, markup = false }),
        ui.text("Level", { text = "", size = 20, x = 204, y = 14, align = "Right", width = 130, height = 28, depth = 3, color = ui.color.soft }),
        ui.bar("Hp", { x = -42, y = -16, width = 220, height = 18, value = 1, color = "6FAE4A" }),
        ui.text("State", { text = "", size = 20, x = 204, y = -16, align = "Right", width = 120, height = 26, depth = 3, color = ui.color.accent, maxLines = 1 }),
    })
    strangers[i] = win.frame("Row" .. i, 672, y, 392, 72, "row", {
        active = false,
        ui.text("Name", { text = "", x = -180, y = 13, align = "Left", width = 220, height = 30, depth = 3, maxLines = 1, markup = false }),
        ui.text("Level", { text = "", size = 20, x = -180, y = -15, align = "Left", width = 220, height = 28, depth = 3, color = ui.color.soft }),
        ui.button("Invite", {
            x = 118, width = 144, height = 56,
            ui.text("Label", { text = "", size = 22, width = 128, height = 40, y = 1, depth = 4, maxLines = 1 }),
        }),
    })
end

return win.medium("Team", "", {
    win.pair("Count", 520, 136, 128, 32, "Right"),
    win.text("Near", 672, 136, 392, 32, "", { color = ui.color.accent }),
    object "Members"(members),
    object "Strangers"(strangers),
    win.text("Alone", 216, 250, 432, 120, "", { align = "Center", color = ui.color.soft, maxLines = 4 }),
    win.text("Nobody", 672, 250, 392, 120, "", { align = "Center", color = ui.color.soft, maxLines = 4 }),
    win.button("Begin", 216, 580, 208, 60, ""),
    win.button("Leave", 216, 580, 208, 60, ""),
    win.button("Appoint", 216, 580, 208, 60, ""),
    win.button("Dismiss", 440, 580, 208, 60, ""),
    win.gold("InviteAll", 672, 576, 392, ""),
})
