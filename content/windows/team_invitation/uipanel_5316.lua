-- An invitation into a team, or somebody who would like to join the player's.
local ui = include "ui/box.part"

return ui.box("TeamInvitation", {
    ui.text("Words", {
        text = "", size = 24, width = 496, height = 110, y = 20, depth = 11, maxLines = 3, markup = false,
    }),
    ui.answer("Refuse", -128, -112, "dark"),
    ui.answer("Accept", 128, -112, "gold"),
})
