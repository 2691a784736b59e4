-- Where characters are chosen and made: an old watch high above the valleys, at sunset. Whoever is chosen stands in the
-- middle of the court; new heroes leap down from its broken pillars, as `tools/art/creatures/entrances.py` tells.
size(72, 48)
light { sun = { -0.45, 0.5, -0.74 }, color = { 0.86, 0.6, 0.4 }, sky = { 0.42, 0.42, 0.6 }, figures = { 1.5, 1.2, 0.94 } }

-- Flat, and round about nothing but air.
local rock = inside { { 22, -8 }, { 52, -8 }, { 54, 10 }, { 51, 21 }, { 44, 25.5 }, { 34, 26.5 }, { 25, 24 }, { 20, 12 } } + noise(2.4, 3) * 0.8
height(5.5 + waves(3, 2) * 0.12 * step(8.5, 11, distance { { 36.8, 14 } }) - step(0.2, -6, rock) * 11)

local court = 8.2 - distance { { 36.8, 14 } }
ground("7E8A4C", "6C7A4A")
ground("A08A62", "8E7A5C", 1.2 + court + noise(1.4, 5) * 0.8)
ground("6E6670", "5C5664", court)
slabs {
    where = min(court, 0.8 + waves(1.7, 8) + step(6, 3, distance { { 36.8, 13 } })), light = "B6B4B0", dark = "8F9098", wide = 1.15, deep = 0.85,
    middle = { 36.8, 14 }, seed = 3,
}

-- The three of the leaps, and what else is left of the ring.
put("pillar_broken", 37.9, 20.6, 10)
put("pillar_broken", 42.3, 20.4, 70)
put("pillar_broken", 32.6, 20.2, 40)
put("pillar", 28.6, 17.2, 20)
put("pillar", 46.2, 17.6, 0)
put("pillar", 27.2, 11.6, 50)
put("pillar_stump", 47, 12, 30)
put("drum", 44.6, 22.4, 30)
put("drum", 30.4, 21.8, 80)
put("brazier", 35.2, 21.6)
put("brazier", 44.4, 18.8)
put("brazier", 30.2, 18.6)
put("rubble", 40.2, 22.6, 30, 0.8)
put("rubble", 29.4, 20, 120, 0.7)
put("flag", 47.6, 20.4, 180)
put("flag", 27.2, 20, 180)

row("crypt_ruin", { { 26.6, 23.6 }, { 32.4, 25.2 } })
row("crypt_ruin", { { 45, 24.4 }, { 49, 22.6 } })

local free = step(0.5, 1.5, rock) * step(-1, -2.5, court)
scatter { "fir_1", "fir_2", where = free * step(9, 12, abs(east - 36.8)), apart = 3.6, size = { 0.7, 1.1 }, seed = 4 }
scatter { "amber_bush", "rock_2", "bush_1", where = free * 0.5, apart = 2.6, size = { 0.6, 1 }, seed = 6 }
grass { where = free * 0.7, thick = 7, low = "6E7C42", high = "C8BC62", seed = 1 }
grass { where = step(0.5, 0.2, abs(court + 0.3)) * step(0, 1, rock), thick = 5, height = 0.3, low = "6E7C42", high = "C8BC62", seed = 2 }
for i, color in ipairs { "FFE6C0", "E87A70" } do
    flowers { where = free * step(0.2, 0.4, waves(2, 50 + i)) * 0.5, thick = 3, color = color, seed = i }
end

stage { where = rock + 7, objects = "places/characters.part" }
