-- The ways out of the world, in the upper right corner: to the other characters, servers and accounts, out of the game,
-- and to the workbench.
local ui = include "ui/parts.part"

local function way(name, place, picture)
    return ui.round(name, { x = -52 - 84 * place, y = -44, size = 60, icon = picture, word = " " })
end

return object "Setting" {
    ui.panel "menus",
    object "Outside" { Widget { width = 4000, height = 2000, keepColliderFitted = true } }, -- a tap there closes it
    way("Character", 4, "person"), way("Server", 3, "list"), way("Account", 2, "key"), way("Workbench", 1, "gear"),
    way("Quit", 0, "close"),
}
