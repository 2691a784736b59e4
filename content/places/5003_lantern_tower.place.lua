-- Lantern Tower: a round terrace in the lake, and the tower above it.
local words = include "places/lanterns.part"

size(72, 72)
music(106)

local middle = { 36, 36 }
local away = distance { middle }
local land = max(15 - away, max(min(6 - abs(east - 36), min(north - 44, 57 - north)), 2.2 - distance { { 36, 21 }, { 36, 14 } }))
words.shore(land)
ground("8E4F80", "7C4474", min(land - 0.5, 0.35 - abs(away - 12)))
slabs { where = min(land - 0.5, 0.55 - abs(away - 5.6)), light = "E0B48C", dark = "C4946E", wide = 0.9, deep = 1.1, middle = middle, seed = 2 }
slabs { where = min(land - 0.5, max(4.9 - away, min(away - 6.3, 11.4 - away))), light = "D2BCB8", dark = "AC98A6", wide = 1.5, deep = 1.1, middle = middle, seed = 1 }
slabs { where = min(land - 0.7, away - 12.6), light = "C6AEB4", dark = "A08C9E", wide = 1.2, deep = 0.8, seed = 4 }

-- The wall of a round terrace is seen where it looks south.
for i = -11, 11 do
    local angle, radius = math.rad(i * 7.4), 15.45 -- in the water, in front of the bare ground
    local across, up = math.sin(angle), math.cos(angle)
    if math.abs(i) > 1 then
        put(i % 2 == 0 and "quay_1" or "quay_2", 36 + radius * across - up, 36 - radius * up - across, -i * 7.4, 1, -1.7)
    end
end
put("quay_steps", 36, 12.1)

put("lantern_tower", 36, 53)
words.put_all {
    { "statue", 29.6, 48 }, { "statue", 42.4, 48 }, { "planter", 32, 48.8 }, { "planter", 40, 48.8 },
    { "blossom_1", 25.4, 44.8, 20, 0.9 }, { "blossom_2", 46.6, 44.8, 80, 0.9 },
}
for i = 0, 15 do
    local angle = math.rad(i * 22.5 + 11.25)
    put("stone_lantern", 36 + 13.7 * math.sin(angle), 36 - 13.7 * math.cos(angle))
end

for i = 0, 5 do
    local angle = math.rad(i * 60 + 30)
    put(i % 2 == 0 and "lantern_1" or "lantern_2", 36 + 7 * math.sin(angle), 36 + 5.2 * math.cos(angle))
end
words.put_all { { "planter", 28.6, 36 }, { "planter", 43.4, 36 } }

for i, place in ipairs { { 21, 57 }, { 51, 57.5 }, { 19, 15 }, { 53, 16 } } do
    local x, z = place[1], place[2]
    for n = 0, 10 do
        local angle = n * 2 * math.pi / 11
        put("rock_1", x + 1.2 * math.cos(angle), z + 1.2 * math.sin(angle), n * 50, 0.42, -1)
    end
    words.afloat(i % 2 == 0 and "blossom_2" or "blossom_1", x, z, i * 70, 0.85)
end
words.put_all { { "lantern_rope", 22, 56, 8, 1, -0.3 }, { "lantern_rope", 44.4, 56.8, -6, 1, -0.3 } }
words.afloat("ferry", 32.4, 14.6, 20)
words.afloat("boat_2", 46, 17, 70)
words.afloat("boat_1", 24.5, 19.5, 130)
words.lights(13, 17, 7, 33, 18.5, 3)
words.lights(13, 39.5, 7, 55, 18.5, 5)
words.lights(10, 17, 53, 29, 65, 5)
words.lights(10, 44, 53, 55, 65, 7)
flowers { where = step(0.1, 0.2, waves(2.4, 51)) * step(0.3, 0.6, land) * 0.4, thick = 3, color = "FFB4C4", heart = "FFD0D8", size = 0.06, height = 0.035, seed = 1 }
