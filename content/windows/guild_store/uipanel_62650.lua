-- For developers, until guilds have a window: their warehouse, with all that it needs.
local win = include "ui/windows.part"

return object "GuildStore" { win.ui.panel "windows", win.ground "2A2023" }
