-- The stars of a thing, for the slots of those that have any.
local ui = include "ui/parts.part"
local things = include "ui/things.part"

local function star(i)
    return ui.picture(tostring(i), {
        picture = "star1", width = 15, x = -31, y = 20 - 12 * i, depth = things.depth.mark, active = false,
    })
end

return object "StarGrid" { object "grid" { star(1), star(2), star(3) } }
