-- What all effects are put together from. An effect covers what is behind it: light that is only added can't be seen
-- by day. White in the middle, one pure colour, a darker rim: so it shows on sand, grain and slabs alike. It looks north;
-- an effect of a figure stands at its feet, a hit in its middle. `content/effect/` gives effects their numbers.
local effect = {}

-- A curve of straight lines: time, value, time, value and so on.
function effect.curve(...)
    local points, keys, slope = { ... }, {}, 0
    for i = 1, #points, 2 do
        local arriving = slope
        slope = points[i + 2] and (points[i + 3] - points[i + 1]) / (points[i + 2] - points[i]) or 0
        keys[#keys + 1] = { time = points[i], value = points[i + 1], arriving = arriving, leaving = slope }
    end
    return { keys = keys }
end

effect.fall = effect.curve(0, 0.35, 0.12, 1, 1, 0)
effect.grow = effect.curve(0, 0.45, 0.15, 0.85, 1, 1)

local function part(name, settings)
    local place, turn = settings.position, settings.rotation
    settings.position, settings.rotation = nil, nil
    settings.material = "effects/parts:" .. settings.material
    return object(name) { position = place or { 0, 0, 0 }, rotation = turn or { 0, 0, 0 }, ParticleSystem(settings) }
end

-- Particles without end.
function effect.stream(name, settings)
    return part(name, settings)
end

-- Particles that all begin at once: who plays an effect to its end counts only delay and lifetime.
function effect.burst(name, settings)
    settings.loop, settings.rate = false, 0
    settings.duration = settings.startLifetime
    return part(name, settings)
end

-- One picture that stands still: the first moment of a hit.
function effect.flash(name, settings)
    settings.burst, settings.startSpeed = 1, 0
    return effect.burst(name, settings)
end

-- One mesh that grows and fades. It turns with the effect; with `inWorld` it stays as drawn, towards the camera.
function effect.shape(name, settings)
    settings.look, settings.mesh = "Mesh", "effects/parts:" .. settings.mesh
    settings.material = settings.material or "shape"
    settings.inWorld = settings.inWorld or false
    return effect.flash(name, settings)
end

-- What lies flat: it leans as the ground does.
function effect.onGround(parts)
    table.insert(parts, 1, GroundTilt {})
    return object "OnGround"(parts)
end

effect.up = { -90, 0, 0 }

return effect
