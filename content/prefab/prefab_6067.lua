-- Parts that few slots need. They are copied by their names.
local ui = include "ui/parts.part"
local things = include "ui/things.part"

return object "XActionIconPfb" {
    -- The grade of equipment, in gold: it stands where other things have their count.
    things.number("SpecLevel", 18, 35, -28, nil, ui.color.accent),
}
