-- Up to four ways to something, one below the other. Buttons are named after the places of their ways, from 0, by which
-- the client knows what was tapped. Ways.Draw (GuideTip.script.lua) fills them in.
local ui = include "ui/parts.part"

return function(top)
    local ways = { position = { 0, 0 } }
    for i = 0, 3 do ways[i + 1] = ui.button(tostring(i), {
        y = top - 72 * i, width = 440, height = 64, depth = 12,
        ui.picture("Icon", { picture = "", width = 40, x = -184, depth = 13 }),
        ui.text("Label", { text = "", size = 24, x = 24, width = 368, height = 44, y = 1, depth = 13, maxLines = 1 }),
    }) end
    return object "Ways" (ways)
end
