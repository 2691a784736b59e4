-- What several places share.
local words = {}

-- Roads of beaten earth: a dark rim, the road, and its worn middle. Each line is { half its width, points }; discs are
-- { radius, x, z }. Answers the field that is above 0 on the road.
function words.roads(ways, discs, colors)
    local all = {}
    for _, line in ipairs(ways) do all[#all + 1] = { line[1], curve(line[2]) } end
    for _, disc in ipairs(discs or {}) do all[#all + 1] = { disc[1], { { disc[2], disc[3] } } } end
    local road = lines(all) + noise(1.6, 7) * 0.28 + noise(0.55, 8) * 0.1
    colors = colors or { "AD875E", "9D7A56", "D9B88C", "CBA67A", "E5C9A0", "DBBB90" }
    ground(colors[1], colors[2], road + 0.13)
    ground(colors[3], colors[4], road)
    ground(colors[5], colors[6], road - 0.62 + noise(0.9, 12) * 0.25)
    return road
end

-- How far the nearest of these points lies: { { NAME, x, z, ... }, ... }.
function words.away_from(things)
    local points = {}
    for i, thing in ipairs(things) do points[i] = { 0, { { thing[2], thing[3] } } } end
    return -lines(points)
end

function words.put_all(things)
    for _, thing in ipairs(things) do put(unpack(thing)) end
end

-- 0 where no player ever sees the ground: the camera looks north-east.
function words.seen() return step(-12, -9, min(east, north)) end

-- Rises from 0 to 1 over the last units before the edge of the map, and stays 1 beyond it.
function words.edge(width, depth, from, to)
    local inner = min(min(east, width - east), min(north, depth - north))
    return step(from, to or 0, inner)
end

return words
