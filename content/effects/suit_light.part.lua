-- The light of a whole suit. It hangs on the chest of whoever wears it, and lies around his feet.
local aura = include "effects/aura.part"

return function(settings)
    return object "SuitLight" { object "AtFeet" { position = { 0, -0.95, 0 }, aura(settings) } }
end
