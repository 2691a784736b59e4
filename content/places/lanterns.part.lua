-- What the places of the lanterns share: an evening that is nearly gone, dark water, and all that floats on it.
local words = include "places/words.part"

-- In front of it things shine of themselves. It comes from the left of the picture.
light {
    sun = { -0.72, 0.5, -0.41 }, color = { 0.72, 0.44, 0.3 }, sky = { 0.3, 0.32, 0.52 }, bounce = { 0.16, 0.07, 0.14 },
    depth = 0.3, figures = { 0.86, 0.6, 0.48 },
}

local level = -0.62

-- Land where the field is above 0, with a sharp edge, and water all around it. Put a quay where it ends in the south.
function words.shore(land)
    height(step(0, -0.05, land) * -1.7)
    water { level = level, shallow = "8A66B8", deep = "2C2560", foam = "C9A6D8", clear = 0.8, shine = 0.3, wade = 0.1 }
    ground("3A2F60", "30284F")
    ground("6A5A7C", "5F5072", land + 0.05)
    ground("8A7795", "7D6C8A", land)
end

function words.quay(from, to, north)
    for x = from, to - 2, 2 do put(x % 4 == 0 and "quay_1" or "quay_2", x, north + 0.02) end
end

-- Boats, too.
function words.afloat(name, x, z, heading, size) put(name, x, z, heading or 0, size or 1, -1.7 - level) end

-- Little lights that have drifted apart: so many, and never two on one spot.
function words.lights(count, west, south, east_, north_, seed)
    local value = seed * 7919 % 233280
    local function chance() value = (value * 9301 + 49297) % 233280; return value / 233280 end
    for i = 1, count do
        words.afloat("float_" .. i % 3 + 1, west + (east_ - west) * (i - chance()) / count, south + (north_ - south) * chance())
    end
end

return words
