-- Lantern Garden: a pond with a bridge, winding paths, and trees that drop their blossoms on everybody.
local words = include "places/lanterns.part"

size(80, 80)
music(106)
-- A little greener than at the quay.
light {
    sun = { -0.72, 0.5, -0.41 }, color = { 0.74, 0.5, 0.3 }, sky = { 0.3, 0.37, 0.5 }, bounce = { 0.12, 0.1, 0.12 },
    depth = 0.3, figures = { 0.84, 0.66, 0.5 },
}

local pond = curve { { 22, 27 }, { 30, 24 }, { 40, 26 }, { 47, 23 }, { 56, 25 }, { 59, 31 }, { 51, 34 }, { 42, 32 }, { 33, 33.5 }, { 24, 32.5 }, { 22, 27 } }
local brook = curve { { 56, 27 }, { 66, 24 }, { 73, 16 }, { 86, 8 } }
local bridge = 1.7 - abs(east - 40)
local wet = max(inside(pond), 1.6 - distance(brook)) + noise(1.8, 5) * 0.25
local land = max(-wet, bridge)
words.shore(land)
ground("7CBC62", "5C9A50", land - 0.05)
ground("98CC6C", "74AE58", min(land - 0.4, waves(3.4, 21) - 0.12))

local path = lines {
    { 1.5, curve { { -8, 41 }, { 10, 41 }, { 22, 40 }, { 32, 41.5 }, { 40, 40 }, { 50, 41 }, { 60, 44 }, { 70, 42 }, { 90, 44 } } },
    { 1.4, curve { { 40, 40 }, { 40, 32 }, { 40, 20 }, { 34, 16.5 }, { 22, 17 }, { 14, 22 }, { 13, 32 }, { 16, 40 } } },
    { 1.4, curve { { 40, 20 }, { 50, 16.5 }, { 58, 17.5 }, { 64, 19 } } },
    { 1.4, curve { { 40, 40 }, { 40, 50 }, { 40, 57 } } },
    { 1.2, curve { { 40, 49 }, { 28, 51 }, { 18, 55 } } },
    { 1.2, curve { { 40, 49 }, { 52, 51 }, { 62, 55 } } },
    { 3.6, { { 40, 41 } } }, { 2.6, { { 18, 55 } } }, { 2.6, { { 62, 55 } } }, { 3, { { 40, 56 } } },
} + noise(1.6, 7) * 0.2
local paved = min(path, land - 0.2)
ground("6A5A7C", "5F5072", min(path + 0.15, land - 0.1))
ground("8A7795", "7D6C8A", paved)
slabs { where = min(paved - 0.35, land - 0.8), light = "D2BCB8", dark = "AC98A6", wide = 1.05, deep = 0.75, seed = 2 }

-- Stones hold the bank of the pond. They stand in the water, on the left of its outline.
local way, stone = 0, 0
for i = 2, #pond do
    local from, to = pond[i - 1], pond[i]
    local x, z = to[1] - from[1], to[2] - from[2]
    local long = math.sqrt(x * x + z * z)
    while way < long do
        local place_x, place_z = from[1] + (x * way - z * 0.4) / long, from[2] + (z * way + x * 0.4) / long
        if math.abs(place_x - 40) > 2 and (place_x < 55 or place_z > 30) then
            put(stone % 3 == 0 and "rock_2" or "rock_1", place_x, place_z, stone * 70, 0.4 + stone * 3 % 5 * 0.03, -1.2)
        end
        way, stone = way + 0.78, stone + 1
    end
    way = way - long
end
for _, side in ipairs { -1.55, 1.55 } do row("railing", { { 40 + side, 24.2 }, { 40 + side, 34.2 } }) end

local things = {
    { "house_plum", 40, 63.5, 0 }, { "house_violet", 33, 66, 8 }, { "house_dusk", 47, 66, -8 },
    { "fountain", 40, 45.8 }, { "gate", 8, 46 }, { "wall", 2, 47.4 }, { "wall", 4, 47.4 }, { "wall", 10.2, 47.4 }, { "wall", 12.2, 47.4 },
    { "statue", 18, 58.6 }, { "statue", 62, 58.6 },
}
words.put_all(things)
words.put_all {
    { "lantern_rope", 34, 60.4 }, { "lantern_rope", 40, 60.4 }, { "lantern_rope", 15, 60.6 }, { "lantern_rope", 59, 60.6 },
    { "bench", 35.4, 44.2 }, { "bench", 44.6, 44.2 }, { "bench", 26, 20.4 }, { "bench", 53, 20 }, { "bench", 22.4, 56, -60 },
    { "planter", 36.6, 59.4 }, { "planter", 43.4, 59.4 }, { "stall_fruit", 66, 47, -6 }, { "rug", 31, 44.6, 8 },
}
for i, place in ipairs { { 17, 43 }, { 26, 42.4 }, { 54.5, 44.6 }, { 66, 45.4 }, { 37.2, 35.8 }, { 43, 35.8 }, { 37, 22 }, { 43, 22 },
    { 11, 27 }, { 16, 19.4 }, { 28, 18.8 }, { 57, 20 }, { 37.5, 52 }, { 42.5, 52 }, { 29, 53 }, { 51, 53 }, { 14.5, 53 }, { 65.5, 53 } } do
    put(i % 3 == 0 and "lantern_2" or i % 3 == 1 and "stone_lantern" or "lantern_1", place[1], place[2])
end

-- Nothing stands where it would hide a path: trees are as high as they hide ground behind them.
local free = step(0, -1.2, path) * step(0.8, 1.6, land) * step(3.4, 4.6, words.away_from(things))
local behind = step(-0.6, -1.4, lines {
    { 1.5, { { -8, 38 }, { 10, 38 }, { 32, 38 }, { 60, 41 }, { 90, 41 } } }, { 2.4, { { 40, 10 }, { 40, 60 } } },
    { 1.4, { { 64, 15 }, { 50, 13 }, { 34, 13 }, { 20, 14 }, { 12, 19 }, { 12, 36 } } },
    { 1.4, { { 18, 52 }, { 40, 47 }, { 62, 52 } } },
})
local wood = words.edge(80, 80, 18, 8)
scatter { "blossom_1", "blossom_2", "blossom_1", "tree_3", where = free * behind * max(wood * 0.9, 0.5), apart = 5, size = { 0.8, 1.1 }, seed = 4 }
scatter { "bush_1", "bush_2", where = free * 0.34, apart = 2.9, seed = 2 }
scatter { "reeds", where = step(0.05, 0.2, land) * step(1, 0.6, land) * step(0, -0.8, path) * 0.7, apart = 1.6, seed = 5 }

local meadow = step(-0.1, -0.4, path) * step(0.3, 0.6, land)
grass { where = meadow * max(waves(2.2, 31) * 1.3, 0.05), thick = 6, low = "62A650", high = "C4E480", seed = 1 }
for i, color in ipairs { "FFB4C4", "FFF2DC", "C9A6F0" } do
    flowers { where = meadow * step(0.25, 0.4, waves(2, 50 + i)) * 0.6, thick = 4, color = color, seed = i }
end
flowers { where = step(0.1, 0.2, waves(2.4, 71)) * step(0.1, 0.3, land) * 0.4, thick = 4, color = "FFB4C4", heart = "FFD0D8", size = 0.06, height = 0.035, seed = 8 }
pebbles { where = step(0.5, 0.3, abs(land - 0.35)) * step(-0.2, -0.6, path) * 0.6, thick = 3, size = 0.14, color = "B7A2B8", seed = 1 }

words.afloat("boat_1", 28, 28.5, 70)
words.afloat("ferry", 51, 28, 100, 0.9)
words.lights(7, 24, 26, 37.5, 31, 3)
words.lights(6, 43, 26, 56, 31, 5)
