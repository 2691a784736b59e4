-- Lantern Quay: paper lanterns over dark water. A long quay, a square behind its houses, and a canal with two bridges.
local words = include "places/lanterns.part"

size(108, 108)
music(106)

local quay, canal, bank = 28, 62, 71 -- where land begins, ends and begins again, from south to north
local bridges = { 32, 76 }

local bridge = -100 + 0 * east
for _, x in ipairs(bridges) do bridge = max(bridge, 2.2 - abs(east - x)) end
local land = min(north - quay, max(max(canal - north, north - bank), bridge))
words.shore(land)

words.quay(0, 108, quay)
words.quay(0, 30, bank)
words.quay(34, 74, bank)
words.quay(78, 108, bank)
for _, x in ipairs(bridges) do
    for _, side in ipairs { -2, 2 } do row("railing", { { x + side, canal - 0.5 }, { x + side, bank + 0.7 } }) end
end

-- Houses along the quay, with streets at 20, 54 and 89, and along the canal.
local kinds = { "house_plum", "house_violet", "house_dusk" }
for i, x in ipairs { 3, 9, 15, 25, 31, 37, 43, 49, 59.5, 65.5, 71.5, 77.5, 83.5, 94.5, 100.5, 106 } do
    put(kinds[i * 5 % 3 + 1], x, 41 + i * 7 % 5 * 0.15, i * 11 % 7 - 3)
end
for i, x in ipairs { 2, 8.5, 15, 21.5, 28, 34.5, 41, 47.5, 54, 60.5, 67, 73.5, 80, 86.5, 93, 99.5, 106 } do
    put(kinds[i * 7 % 3 + 1], x, 84 + i * 3 % 5 * 0.3, i * 5 % 9 - 4)
    put(kinds[i * 4 % 3 + 1], x + 3, 93 + i * 3 % 4 * 0.5, i * 5 % 13 - 6)
end
for _, x in ipairs { 6, 22, 34, 40, 56.5, 62.5, 68.5, 74.5, 91.5 } do put("lantern_rope", x, 38.1) end
for _, x in ipairs { 12, 25, 44, 58, 65, 84, 92 } do put("lantern_rope", x, 81) end

local trees = {
    { "blossom_1", 10, 51 }, { "blossom_2", 27, 53, 40 }, { "blossom_1", 41, 50.5, 80 }, { "blossom_2", 66.5, 51, 10 },
    { "blossom_1", 80, 52.5, 200 }, { "blossom_2", 99, 51, 120 }, { "blossom_2", 47, 77, 60 }, { "blossom_1", 90, 77.5, 90 },
    { "blossom_1", 13, 77, 10 },
}
words.put_all(trees)
local beds = words.away_from(trees)
ground("7C8A62", "6A7A58", 1.9 - beds + noise(0.6, 3) * 0.15)
slabs { where = min(land - 0.6, beds - 1.7), light = "D2BCB8", dark = "AC98A6", wide = 1.25, deep = 0.8, seed = 3 }

words.put_all {
    { "gate", 20, 42.5 }, { "gate", 89, 42.5 }, { "wall", 17, 45 }, { "wall", 19, 45 }, { "wall", 21, 45 }, { "wall", 86, 45 },
    { "wall", 88, 45 }, { "wall", 90, 45 }, { "fountain", 54, 58 },
    { "stall_pots", 46.5, 36.4, 4 }, { "stall_cloth", 61.5, 36.5, -5 }, { "stall_fruit", 12, 36.6, 3 }, { "stall", 97, 36.5, -4 },
    { "stall_fruit", 60.5, 58.4, -6 }, { "stall_cloth", 38.5, 57.5, 5 }, { "stall_pots", 86, 58, 3 }, { "rug", 70, 33.6, 12 },
    { "rug", 38, 33.5, -10 }, { "barrel", 50.5, 36.8 }, { "crate", 49.7, 36.6, 20 }, { "sack", 64.6, 36.8 }, { "barrel", 28, 37 },
    { "crate", 29, 37.1, 30 }, { "barrel", 80.2, 37 }, { "crate", 81.1, 36.8, 10 }, { "sack", 99.6, 36.8 }, { "bench", 48, 56, 0 },
    { "bench", 73, 56.4, 0 }, { "bench", 20, 56, 0 }, { "planter", 50.6, 45.5 }, { "planter", 57.6, 45.5 },
    { "quay_steps", 54, quay + 0.35 }, { "quay_steps", 24, quay + 0.35 }, { "quay_steps", 84, quay + 0.35 },
    { "jetty", 44, quay }, { "jetty", 66, quay }, { "jetty", 14, quay }, { "jetty", 94, quay },
}
for x = 9, 99, 10 do put("stone_lantern", x, 29.3) end
for i, x in ipairs { 6.5, 27, 40.5, 57.5, 74.5, 92.5, 101 } do put(i % 2 == 0 and "lantern_1" or "lantern_2", x, 60.5) end
for i, x in ipairs { 6, 19, 38, 54, 70, 82, 97 } do put(i % 2 == 0 and "lantern_2" or "lantern_1", x, 79) end

-- Islets whose trees hold ropes full of lanterns.
for i, place in ipairs { { 35, 16 }, { 75, 14 }, { 98, 17 }, { 8, 15 } } do
    local x, z = place[1], place[2]
    for n = 0, 10 do
        local angle = n * 2 * math.pi / 11
        put("rock_1", x + 1.2 * math.cos(angle), z + 1.2 * math.sin(angle), n * 50, 0.42, -1)
    end
    words.afloat(i % 2 == 0 and "blossom_2" or "blossom_1", x, z, i * 70, 0.85)
    put("lantern_rope", x + 0.6, z - 0.4, 12 - i * 9, 1, -0.3)
    put("lantern_rope", x - 6.2, z - 1.2, -8 + i * 3, 1, -0.3)
end
for _, boat in ipairs {
    { "ferry", 55.5, 22.5, 68 }, { "boat_1", 47, 24.5, 95 }, { "boat_2", 41, 23.5, 20 }, { "boat_1", 69, 24.6, 150 },
    { "boat_2", 63, 21, 75 }, { "ferry", 17.5, 23, 110 }, { "boat_2", 11, 24.5, 12 }, { "boat_1", 90.5, 24, 30 },
    { "ferry", 97.5, 24.2, 85 }, { "boat_2", 82, 19, 60 }, { "boat_1", 27, 20.5, 130 }, { "boat_1", 20, 65, 85 },
    { "boat_2", 46, 65.2, 95 }, { "ferry", 62, 64.8, 88 }, { "boat_1", 92, 65, 80 },
} do words.afloat(unpack(boat)) end
words.lights(34, 5, 7, 103, 13, 3)
words.lights(12, 12, 18, 95, 21, 5)
words.lights(34, 3, 22, 105, 26.5, 9) -- seen by whoever walks along the quay
words.lights(5, 6, 66.8, 29, 69.8, 8)
words.lights(9, 36, 66.8, 73, 69.8, 4)
words.lights(5, 80, 66.8, 102, 69.8, 6)

flowers { where = step(0.1, 0.2, waves(2.4, 51)) * step(0.3, 0.6, land) * 0.4, thick = 3, color = "FFB4C4", heart = "FFD0D8", size = 0.06, height = 0.035, seed = 1 }
