-- Willowford: a village at a ford, in a long warm evening.
local words = include "places/words.part"

size(128, 128)
music(101)

local river = curve {
    { 150, 36 }, { 116, 42 }, { 98, 50 }, { 84.5, 56.2 }, { 76.4, 58.1 }, { 70.1, 58.8 }, { 65.7, 58.6 }, { 61.6, 56.5 },
    { 56.2, 52 }, { 46, 45 }, { 36, 32 }, { 31, 12 }, { 24, -22 },
}
local ford = distance { { 66.3, 58.8 } }
local away = distance(river)

height(waves(7, 1) * 0.14 * step(2, 4, away) - step(1.95, 0.8, away + noise(2.3, 3) * 0.25) * (0.85 - 0.5 * step(3.2, 0, ford)))
water { level = -0.24, shallow = "86CFC6", deep = "2B7A96", foam = "E9F5E6" }

ground("93AB4C", "7A9A48")
ground("ADB955", "9BAE4E", waves(3.4, 21) - 0.12)
local bank = 2 - away + noise(1.4, 9) * 0.3
ground("BD9D74", "A08464", bank)

-- Beds along the fence before the square.
local garden = inside { { 55.2, 63.2 }, { 56.9, 58.9 }, { 60.4, 60.4 }, { 58.8, 64.6 } } + noise(0.6, 14) * 0.1
local acre = inside { { 84, 76 }, { 96, 75 }, { 97, 84 }, { 85, 86 } } + noise(0.8, 15) * 0.15
ground("96694E", "875C48", max(garden, acre))

local road = words.roads({
    { 1.05, { { -22, 62 }, { 14, 64 }, { 34, 70 }, { 47, 69 }, { 54.5, 66.8 }, { 60.5, 65 }, { 64.4, 63.9 } } },
    { 0.95, { { 64.4, 63.9 }, { 66.4, 58.8 }, { 68, 53.8 }, { 70.4, 47.7 }, { 69, 34 }, { 64, 20 }, { 64, 4 }, { 62, -22 } } },
    { 1.05, { { 64.4, 63.9 }, { 67.5, 66.1 }, { 70.5, 70.2 }, { 77, 72.4 }, { 90, 69 }, { 106, 63.5 }, { 120, 64 }, { 150, 68 } } },
    { 0.6, { { 64.4, 64 }, { 64.6, 69 }, { 64, 73 }, { 60, 80 }, { 48, 90 } } },
    { 0.6, { { 70.5, 70.2 }, { 71, 80 }, { 66, 92 } } },
    { 0.6, { { 68, 53.8 }, { 72, 55.5 }, { 80, 51 } } },
    { 0.6, { { 54.5, 66.8 }, { 54, 60 }, { 55.5, 56.5 } } },
    { 0.7, { { 100, 65.5 }, { 100, 59 } } },
}, { { 2.6, 65.6, 64.6 }, { 1.9, 80.5, 71.3 }, { 1.8, 50, 70 }, { 1.7, 64, 10 }, { 1.8, 100, 60 } })

local houses = {
    { "house_coral", 59.4, 70.2, 14 }, { "house_slate", 73.2, 66, -20 }, { "house_straw", 67.6, 77, 10 },
    { "house_coral", 79.6, 78.4, -8 }, { "house_slate", 48.6, 74.4, 6 }, { "house_straw", 41, 74.6, -12 },
    { "house_straw", 56, 81.5, 24 }, { "house_slate", 62.4, 86, -14 }, { "house_coral", 73.6, 84.6, 18 },
    { "house_straw", 51.4, 60.4, -70 }, { "house_coral", 76.4, 51.8, 12 }, { "house_slate", 61, 48.5, 70 },
    { "house_straw", 90, 73.6, -6 }, { "house_coral", 96, 70.4, 8 }, { "house_slate", 104.4, 59, -60 },
    { "house_coral", 33, 64.6, 160 }, { "house_slate", 24, 70.4, 5 }, { "house_straw", 74, 38, 80 },
}
words.put_all(houses)
local roofs = words.away_from(houses)

words.put_all {
    { "well", 68, 63.8, 20 },
    { "barrel", 63.3, 69.1 }, { "barrel", 62.8, 68.4, 40, 0.85 }, { "crate", 70.6, 66.6, 20 }, { "crate", 78.4, 73.9, 10 },
    { "stall", 80.8, 73.6, 0 }, { "sack", 82.8, 72.6 }, { "sack", 83.2, 71.9, 70, 0.9 }, { "barrel", 78.3, 72.9 },
    { "barrel", 52, 72.4 }, { "crate", 46.4, 72.2, 30 }, { "barrel", 52.6, 71.8, 0, 0.85 }, { "crate", 73.8, 54.4, 15 },
    { "hay", 103, 62.3, 40, 0.85 }, { "hay", 101.6, 57, 110, 0.85 }, { "hay", 97.5, 57.6, 10, 0.8 },
    { "willow", 71.9, 61.3, 30 }, { "willow", 54, 47.5, 80 }, { "willow", 89, 57, 200 }, { "willow", 42.5, 37, 10, 1.05 },
    { "willow", 106, 43, 150 }, { "willow", 36.5, 15, 300 },
    { "lamp", 64.1, 66.2, 45 }, { "lamp", 64.7, 60.6, 225 }, { "lamp", 71.3, 68.2, 135 }, { "lamp", 54.8, 68.4, 60 },
    { "lamp", 84.6, 72.8, 200 }, { "lamp", 93, 70.7, 180 }, { "lamp", 106, 65.3, 180 }, { "lamp", 117.6, 66.6, 120 },
    { "lamp", 40.4, 71.7, 190 }, { "lamp", 68.9, 43, 200 }, { "lamp", 66.4, 12, 180 }, { "lamp", 65.9, 74, 200 },
    { "gate", 120, 64, 90 }, { "gate", 64, 4, 0 }, { "signpost", 117, 61.6, 0 }, { "signpost", 66.6, 8, 0 },
}

-- Stepping stones through the ford.
for i, point in ipairs { { 66.2, 60.3 }, { 66.35, 59.6 }, { 66.3, 58.9 }, { 66.5, 58.2 }, { 66.55, 57.5 } } do
    put(i % 2 == 0 and "step_1" or "step_2", point[1], point[2], i * 40, 1, -0.2)
end

row("fence", { { 53, 68.6 }, { 57, 67.2 }, { 60.2, 65.7 } })
row("fence", { { 55.9, 64.7 }, { 59.3, 63.7 }, { 62.3, 62.6 }, { 61.7, 60.6 }, { 60.4, 58.8 } })
row("fence", { { 83, 87 }, { 83, 75.2 }, { 97.8, 74 }, { 98.4, 85.4 }, { 83, 87 } })
row("fence", { { 96, 63 }, { 96, 54.6 }, { 106, 54.6 } })
row("wall", { { 120, 67.6 }, { 120.5, 78 }, { 119, 92 } })
row("wall", { { 120, 60.4 }, { 119.6, 50 }, { 120.4, 44 } })
row("wall", { { 67.6, 4 }, { 82, 3.6 }, { 96, 5 } })
row("wall", { { 60.4, 4 }, { 46, 4.5 }, { 36, 3.6 } })

local function beds(x, z, along, down, rows, count, apart, crops)
    for r = 0, rows - 1 do
        for i = 0, count - 1 do
            local a, d = i * apart, r * apart
            put(crops[r % #crops + 1], x + along[1] * a + down[1] * d, z + along[2] * a + down[2] * d, i * 70 + r * 31,
                0.9 + i * 7 % 5 * 0.06)
        end
    end
end
beds(55.9, 62.9, { 0.37, -0.93 }, { 0.93, 0.37 }, 4, 5, 0.84, { "cabbage", "pumpkin" })
beds(85.5, 77, { 1, -0.05 }, { 0.08, 1 }, 6, 8, 1.35, { "cabbage", "pumpkin", "cabbage" })

-- Whoever talks to people or walks through a gate sees them.
local open = distance { { 61, 61 } }
for _, place in ipairs { { 117.5, 61.5 }, { 120, 64 }, { 62, 2.5 }, { 64, 4 }, { 64, 10 }, { 97, 57 }, { 100, 60 }, { 48, 68 },
    { 78, 69 }, { 70, 54 }, { 54, 54 } } do
    open = min(open, distance { place })
end

-- Trees stand in the gardens, and the closer together the nearer the end of the world.
local free = words.seen() * step(4.2, 5.5, open) * step(0, -1.2, road) * step(2.4, 3.6, away) * step(2.8, 4.2, roofs) * step(0.6, -0.6, max(garden, acre))
local wood = words.edge(128, 128, 22, 6) * step(-1.4, -3, road)
scatter { "tree_1", "tree_2", "tree_3", where = free * max(wood * 0.9, 0.26), apart = 5.2, size = { 0.85, 1.15 }, seed = 1 }
scatter { "bush_1", "bush_2", where = free * max(0.3, wood * 0.5) * step(-0.3, 0.2, waves(4, 71)), apart = 3.1, seed = 2 }

local meadow = step(-0.1, -0.3, road) * step(2, 2.4, away) * step(0.1, -0.1, max(garden, acre))
grass { where = meadow * max(waves(2.2, 31) * 1.3, 0.02), thick = 6, low = "86A044", high = "CDD26A", seed = 1 }
grass { where = step(0.15, 0.1, abs(road + 0.27)) * step(1.9, 2.2, away), thick = 3.5, height = 0.26, low = "8A9C44", high = "D6D06C", seed = 3 }
grass { where = step(0.26, 0.2, abs(away - 1.62)) * step(1.9, 2.3, ford) * step(0, 0.1, waves(1.8, 61)), thick = 11, height = 0.7, width = 0.09, low = "5F8440", high = "B9C060", lean = 0.2, seed = 4 }
for i, color in ipairs { "FFF2DC", "F59A8C", "FFD65C" } do
    flowers { where = meadow * step(0.3, 0.4, waves(2, 50 + i)) * 0.5, thick = 4, color = color, seed = i }
end
pebbles { where = step(0.6, 0.4, abs(away - 1.4)) * 0.5, thick = 2, size = 0.13, color = "B9ACA4", seed = 1 }
