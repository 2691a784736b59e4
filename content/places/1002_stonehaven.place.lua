-- Stonehaven: a walled town of pale stone in the clear air of the north, its market around a fountain.
local words = include "places/words.part"

size(128, 128)
music(102)
light { color = { 0.92, 0.74, 0.52 }, sky = { 0.46, 0.53, 0.76 } }

-- Around the market all is placed as players see it: to the right, and away.
local function spot(right, away) return 64 + (right + away) * 0.7071, 64 + (away - right) * 0.7071 end

local west, south, east_wall, north_wall = 22, 17, 106, 112
local town = inside { { west, south }, { east_wall, south }, { east_wall, north_wall }, { west, north_wall } }
local fountain = { spot(0.4, 4) }

height(waves(6, 1) * 0.3 * step(-1.5, -5.5, town) * step(1.4, 2.4, distance { { 64, -24 }, { 64.3, 4 }, { 64, 17 } }))
ground("8FA66A", "7B9560")
ground("A3B477", "94A86C", waves(3.2, 21) - 0.1)
local road = words.roads({ { 1.25, { { 63, -24 }, { 64.3, -4 }, { 64, 8 }, { 64, 17 } } } }, { { 1.9, 64, 6 } },
    { "9C8378", "8C7570", "CDB9A6", "BCA896", "D6C4B2", "C6B3A2" })
ground("9A8EA2", "8F8499", town)

-- Earth where trees stand in the pavement.
local trees = { { "tree_1", spot(4.3, 6.4) }, { "tree_2", spot(-9.6, -2) } }
for _, place in ipairs {
    { 58, 30 }, { 70, 36 }, { 58, 44 }, { 70, 50 }, { 58, 84 }, { 70, 90 }, { 58, 98 }, { 44, 60.5 }, { 34, 67.5 }, { 82, 60 },
    { 94, 68 }, { 88, 59.6 }, { 27, 60 }, { 101, 60 },
} do trees[#trees + 1] = { "tree_" .. #trees % 3 + 1, place[1], place[2] } end
local bed = words.away_from(trees)
ground("8F9C62", "7D8C58", 1 - bed)

local square = distance { fountain }
slabs { where = min(4.6 - square, square - 1.6), light = "D9CCC8", dark = "B9AEBC", wide = 0.8, deep = 0.68, middle = fountain, seed = 3 }
slabs { where = min(min(town - 0.5, square - 4.9), bed - 1.2), light = "C6BBC2", dark = "AA9FB0", wide = 1.05, deep = 0.72, seed = 4 }

-- The market.
local function market(things)
    for _, thing in ipairs(things) do
        local x, z = spot(thing[2], thing[3])
        put(thing[1], x, z, (thing[4] or 0) + 45, thing[5] or 1)
    end
end
market {
    { "fountain", 0.4, 4, 10 }, { "guild_house", -6.5, 3.6, 22 }, { "house_lead", 8.2, 8.6, -12 }, { "house_pale", 0.2, 14, 40 },
    { "stall_fruit", 5.3, 3.1, 68 }, { "stall_cloth", 6.3, -0.9, 98 }, { "stall_pots", -5.6, -2.9, 12 }, { "crate", 4.3, 4.9, 20 },
    { "barrel", 7.1, 1.3 }, { "sack", 4.5, 1.2 }, { "sack", 4.95, 0.85, 60, 0.85 }, { "crate", -7.6, -3, 35, 0.8 }, { "sack", -3.7, -2.4 },
    { "barrel", -3.4, 4.6, 30 }, { "barrel", -3, 4.2, 0, 0.85 }, { "lamp", -3.4, -0.4, 45 }, { "lamp", 4.4, -3.6, 225 }, { "lamp", 3.6, 7.2, 225 },
    { "rug", 2, -4.5, 20 }, { "pigeon", -1.9, -3.2, 20 }, { "pigeon", -1.45, -3.5, 120 }, { "pigeon", -2.2, -3.75, 250 },
    { "pigeon", -1, -3, 300 }, { "pigeon", -2.6, -2.9, 80 },
}
for _, tree in ipairs(trees) do put(tree[1], tree[2], tree[3], tree[2] * 50 % 360, 0.85) end

-- Streets of houses, four quarters between the two main ways. Here and there a lot is a garden.
local roofs = { "house_lead", "house_pale", "house_pale", "house_lead", "house_lead", "house_pale", "house_lead" }
local function quarter(x, z, columns, lines)
    for i = 0, columns - 1 do
        for j = 0, lines - 1 do
            local number = i * 3 + j * 5 + x
            if (i + 2 * j) % 3 == 1 then
                put("tree_" .. number % 3 + 1, x + i * 8.2, z + j * 8.4, number * 50, 0.9)
                put("bench", x + i * 8.2 + 2.2, z + j * 8.4 - 1.4, 200)
                put("planter", x + i * 8.2 - 2, z + j * 8.4 + 1.6, 0)
            else
                put(roofs[number % #roofs + 1], x + i * 8.2 + number * 7 % 5 * 0.25, z + j * 8.4 + number * 3 % 4 * 0.3,
                    ({ -8, 6, 82, 10, -14, 94 })[number % 6 + 1])
            end
            if number % 3 == 0 then put("barrel", x + i * 8.2 + 3.6, z + j * 8.4 - 2.4, number * 40, 0.95) end
            if number % 4 == 1 then put("crate", x + i * 8.2 + 3.4, z + j * 8.4 - 2.6, number * 40, 0.95) end
            if number % 5 == 2 then put("planter", x + i * 8.2 - 0.4, z + j * 8.4 - 3.1, 0) end
        end
    end
end
quarter(28, 24, 4, 4)
quarter(77, 24, 3, 4)
quarter(28, 76, 4, 4)
quarter(77, 76, 3, 4)

-- Below the eastern wall there is room for carts and the trees of the guard.
words.put_all {
    { "tree_2", 101.4, 28, 40 }, { "cart", 101, 35, 80 }, { "crate", 102.4, 38 }, { "barrel", 101.2, 39.4 }, { "tree_1", 101.8, 47, 10 },
    { "bench", 101.6, 51, 270 }, { "tree_3", 101.6, 80, 70 }, { "well", 100.4, 87, 0 }, { "bench", 102, 92, 270 }, { "tree_1", 101.2, 100, 30 },
}

for i = 0, 3 do
    put("lamp", 60.6, 26 + i * 8, 0)
    put("lamp", 67.4, 80 + i * 8, 180)
    put("lamp", 30 + i * 7, 66.8, 90)
    put("lamp", 80 + i * 7, 61.4, 270)
end
words.put_all {
    { "statue", 64, 100, 0 }, { "bench", 61.4, 96.6, 90 }, { "bench", 66.8, 96.6, 270 }, { "flag", 60.4, 21 }, { "flag", 67.6, 21 },
    { "bench", 87, 66.2, 180 }, { "well", 92, 63.6, 20 }, { "cart", 67.6, 26.4, 30 }, { "crate", 66.6, 29 }, { "barrel", 61.2, 50.4 },
    { "planter", 61, 38 }, { "planter", 67, 42 }, { "flag", 60.6, 78 }, { "flag", 67.4, 76 },
}

-- The wall, its towers and its gate.
put("gatehouse", 64, south, 0)
row("rampart", { { west, south }, { 59.6, south } })
row("rampart", { { 68.4, south }, { east_wall, south } })
row("rampart", { { west, north_wall }, { east_wall, north_wall } })
row("rampart", { { west, south }, { west, north_wall } })
row("rampart", { { east_wall, south }, { east_wall, north_wall } })
for _, corner in ipairs { { west, south }, { east_wall, south }, { west, north_wall }, { east_wall, north_wall }, { west, 64 }, { east_wall, 64 }, { 42, south }, { 86, south }, { 64, north_wall } } do
    put("tower", corner[1], corner[2])
end

-- Before the gate.
words.put_all {
    { "gate", 64, 4, 0 }, { "signpost", 66.8, 7.6 }, { "lamp", 61.4, 12.6, 0 }, { "lamp", 66.8, 14, 180 }, { "milestone", 61.6, 1.4 },
    { "cart", 70, 12.4, 70 },
}
local outside = -town
local free = words.seen() * step(1.8, 3, outside) * step(-1.2, -2, road)
local wood = max(step(3, 12, outside) * 0.8, 0.35)
scatter { "fir_1", "fir_2", where = free * wood, apart = 3.6, size = { 0.85, 1.2 }, seed = 1 }
scatter { "bush_1", "bush_2", where = free * 0.3 * step(-0.2, 0.3, waves(4, 71)), apart = 3, seed = 2 }
scatter { "rock_1", "rock_2", where = free * 0.16, apart = 5, size = { 0.7, 1.2 }, seed = 3 }

local meadow = step(1, 1.5, outside) * step(-0.1, -0.3, road)
grass { where = meadow * max(waves(2.2, 31) * 1.3, 0.03), thick = 6, low = "7F9660", high = "C3CF8C", seed = 2 }
grass { where = step(0.2, 0.1, abs(1.15 - bed)) * step(0, 1, town), thick = 9, low = "7F9660", high = "C3CF8C", seed = 4 }
flowers { where = meadow * step(0.3, 0.4, waves(2, 52)) * 0.5, thick = 4, color = "F4EEF8", heart = "E8C86A", seed = 1 }
pebbles { where = step(0.2, 0.1, abs(road)) * 0.6 * step(0, 1, outside), thick = 2, size = 0.12, color = "9D93AB", seed = 1 }
