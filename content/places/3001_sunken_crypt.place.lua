-- The Sunken Crypt: flooded halls below the Amber Fields, the hall of Vhal in the east, and the old quarry in the north.
local words = include "places/words.part"

size(128, 128)
music(104)
light {
    sun = { -0.35, 1, 0.12 }, color = { 0.13, 0.23, 0.32 }, sky = { 0.22, 0.25, 0.44 }, bounce = { 0.03, 0.05, 0.12 }, depth = 0.12,
    figures = { 0.78, 0.62, 0.5 },
}

-- Around the middle all is placed as the player sees it: to the right, and away.
local function spot(right, away) return 64 + (right + away) * 0.7071, 64 + (away - right) * 0.7071 end
local function at(right, away) return { spot(right, away) } end
local function room(west, south, east, north) return inside { { west, south }, { east, south }, { east, north }, { west, north } } end

local halls = max(max(room(-22, 60.5, 8, 67.5), room(6, 37, 51, 91)), max(room(50, 37, 83, 91), room(82, 47, 116, 83)))
local quarry = max(room(46, 94, 90, 117) + noise(3, 6) * 1.2, room(58, 88, 70, 98))
local open = max(halls, quarry)

-- Where the floor has broken in.
local pools = lines {
    { 2.5, { at(4.9, -1.6), at(7.8, -1.2) } }, { 2.2, { at(-12.5, 3.6), at(-10, 4) } }, { 1.9, { at(-8.6, -5.6), at(-5.6, -5.2) } },
    { 2.6, { { 17, 55 }, { 21, 57 } } }, { 2.4, { { 30, 70 }, { 34, 73 }, { 35, 77 } } }, { 2.2, { { 41, 44 }, { 45, 47 } } },
    { 2.4, { { 11, 80 }, { 14, 84 } } }, { 2, { { 40, 60 }, { 42, 58 } } }, { 2.6, { { 74, 82 }, { 77, 85 } } }, { 2.4, { { 58, 42 }, { 63, 44 } } },
    { 2, { { 92, 72 }, { 95, 74 } } }, { 2.2, { { 93, 52 }, { 97, 51 } } }, { 1.8, { { 109, 76 }, { 111, 78 } } }, { 2.6, { { 80, 102 }, { 84, 106 } } },
} + noise(1.2, 3) * 0.45
height(noise(4, 3) * 0.05 - 0.12 - step(-0.1, 0.9, pools) * 0.9 + step(-0.6, -2.2, open) * (2.5 + waves(5, 2) * 0.7))
water { level = -0.3, shallow = "4FD8C8", deep = "126A80", foam = "A8FFF0", clear = 0.6, shine = 0.55, wade = 0.3 }

ground("39405E", "2F3450")
ground("46607A", "3C5068", waves(2.4, 5) - 0.15)
ground("66708E", "505A78", quarry)
ground("7A83A0", "646E8E", min(quarry, waves(2.2, 9) - 0.1))
ground("3F7F8C", "2F6A7C", pools - 0.1)
ground("2C3150", "20243E", -0.7 - open)

local floor = min(halls - 0.2, -pools - 0.95)
slabs { where = floor, light = "7482A0", dark = "4F5A7C", wide = 1.5, deep = 1.5, gap = 0.05, seed = 4 }

-- Walls, and what is left of those between the halls.
row("crypt_wall", { { 6, 91 }, { 50, 91 } })
row("crypt_wall", { { 51, 91 }, { 57, 91 } })
row("crypt_wall", { { 71, 91 }, { 83, 91 } })
row("crypt_wall", { { 83, 83 }, { 116, 83 } })
row("crypt_wall", { { 116, 83 }, { 116, 47 } })
row("crypt_wall", { { 83, 91 }, { 83, 71 } })
row("crypt_wall", { { 83, 57 }, { 83, 37 } })
row("crypt_wall", { { -20, 67.8 }, { 4, 67.8 } })
row("crypt_ruin", { { 50.5, 90 }, { 50.5, 75 } })
row("crypt_ruin", { { 50.5, 55 }, { 50.5, 38 } })
row("crypt_ruin", { { 6, 90 }, { 6, 68 } })
row("crypt_ruin", { { 6, 60 }, { 6, 37 }, { 83, 37 } })
row("crypt_ruin", { { 84, 47 }, { 116, 47 } })
put("crypt_gate", 4, 64, 90, 1.1)
put("crypt_gate", 83, 64, 90, 1.3)

-- The tomb in the middle.
for _, thing in ipairs {
    { "tomb", 0.4, 6.2, 45 }, { "brazier", -3.3, 3.4 }, { "brazier", 3.9, 3.8 }, { "brazier", -4.6, -2.6 },
    { "pillar", -4, 8.4, 45 }, { "pillar", 5.5, 5.6, 45 }, { "pillar_broken", -5.6, -0.4, 45 }, { "pillar_stump", 3.2, -4.9, 45 },
    { "coffin_open", -8.4, 0.9, 20 }, { "coffin", 8.7, 6.3, 30 }, { "drum", 5, 1.9, 110 }, { "candles_1", 1.9, 3.2 }, { "candles_2", -1.4, 3.2 },
    { "candles_1", -6.9, 0.3 }, { "candles_2", 2.1, -3.6 }, { "candles_1", -2.9, -4.6 }, { "candles_2", 7.3, 5 }, { "crystal", 9.6, 0.7, 40, 1.1, 0.2 },
    { "crystal", 4.6, -2.8, 80, 0.8, 0.3 }, { "old_sword", -1.2, -4.4, 45 }, { "old_sword", 3.2, 1.2, 200 }, { "skull", 2.9, 0.4, 30 },
    { "skull", -2.4, -2.6, 60 }, { "shaft", 0.6, 0.6 }, { "shaft", 6.4, -1.2 },
} do
    local x, z = spot(thing[2], thing[3])
    put(thing[1], x, z, thing[4] or 0, thing[5] or 1, thing[6] or 0.05)
end

-- Aisles where the drowned guard lies.
for i = 0, 4 do
    local x = 12 + i * 8
    put(i == 2 and "pillar_broken" or "pillar", x, 50, i * 90, 1, 0.1)
    put(i == 3 and "pillar_stump" or "pillar", x, 78, i * 90, 1, 0.1)
    put(i % 2 == 0 and "coffin" or "coffin_open", x + 4, 87, 0, 1, 0.1)
    put(i % 2 == 0 and "coffin_open" or "coffin", x + 4, 41.5, 0, 1, 0.1)
    put("candles_1", x + 5.4, 85.6, i * 50, 1, 0.1)
    put("candles_2", x + 2.6, 43.2, i * 50, 1, 0.1)
    put("brazier", x + 2, i % 2 == 0 and 76.4 or 51.6, i * 40, 1, 0.1)
end
words.put_all {
    { "brazier", 8.4, 60, 0, 1, 0.1 }, { "brazier", 8.4, 68.6, 0, 1, 0.1 }, { "guard", 10.5, 72.4, 45, 1, 0.1 }, { "candles_1", 12.6, 71, 0, 1, 0.1 },
    { "cold_lamp", 1, 66.4, 0, 1, 0.1 }, { "cold_lamp", -8, 66.4, 0, 1, 0.1 }, { "crystal", 20, 57.4, 0, 1, 0.2 }, { "crystal", 34.6, 76.6, 50, 1.1, 0.2 },
    { "crystal", 44.6, 47, 90, 1, 0.2 }, { "crystal", 13.4, 84, 20, 1, 0.2 }, { "crystal", 77, 84.6, 60, 1.1, 0.2 }, { "crystal", 60, 42.6, 10, 1, 0.2 },
    { "shaft", 24, 64 }, { "shaft", 42, 66 }, { "brazier", 48, 56, 0, 1, 0.1 }, { "brazier", 48, 74, 0, 1, 0.1 }, { "brazier", 28, 62, 0, 1, 0.1 },
    { "pillar", 56, 48, 0, 1, 0.1 }, { "pillar_broken", 66, 48, 0, 1, 0.1 }, { "pillar", 76, 48, 0, 1, 0.1 }, { "pillar", 56, 82, 0, 1, 0.1 },
    { "brazier", 58, 50, 0, 1, 0.1 }, { "brazier", 74, 46.4, 0, 1, 0.1 }, { "brazier", 57.4, 89, 0, 1, 0.1 }, { "brazier", 72.5, 78, 0, 1, 0.1 },
    { "coffin", 70, 41, 0, 1, 0.1 }, { "coffin_open", 77, 41, 10, 1, 0.1 }, { "candles_1", 73, 41.6, 0, 1, 0.1 },
}

-- Vhal's hall.
put("throne", 112, 64, 90, 1, 0.1)
for i, x in ipairs { 89, 97, 105 } do
    put("pillar", x, 56, i * 90, 1, 0.1)
    put("pillar", x, 72, i * 90, 1, 0.1)
    put("guard", x + 4, 80.6, 0, 1, 0.1)
    put("brazier", x + 1.8, 70.4, i * 50, 1, 0.1)
    put("brazier", x + 1.8, 57.6, i * 50, 1, 0.1)
    put("candles_2", x + 2.4, 79.4, i * 50, 1, 0.1)
end
words.put_all {
    { "brazier", 110.6, 69, 0, 1.1, 0.1 }, { "brazier", 110.6, 59, 0, 1.1, 0.1 }, { "guard", 113.6, 72, 90, 1, 0.1 }, { "guard", 113.6, 55.6, 90, 1, 0.1 },
    { "coffin", 100, 50, 0, 1, 0.1 }, { "coffin_open", 107, 50, 0, 1, 0.1 }, { "bones", 104, 70 }, { "bones", 108, 58.4, 50 }, { "shaft", 104, 64 },
    { "crystal", 110.6, 77.6, 0, 1, 0.2 }, { "crystal", 94.4, 73.6, 0, 1, 0.2 }, { "crystal", 96, 51, 0, 1, 0.2 },
}

-- The quarry, and its rails that end where the warden stands.
row("rails", { { 62, 75 }, { 62, 108 } })
row("cliff", { { 44, 116 }, { 90, 116 } })
row("cliff", { { 89, 117 }, { 89, 93 } })
words.put_all {
    { "truck", 62, 77.2, 0, 1, 0 }, { "truck", 62, 104, 0, 1, 0 }, { "cage", 69, 77.4, 20 }, { "pickaxe", 60.2, 72.4 }, { "blocks", 66.4, 81, 20 },
    { "crane", 70, 108, 60 }, { "blocks", 74.6, 110, 10 }, { "blocks", 54, 106, 70 }, { "block", 66.6, 103.6, 30 }, { "block", 57.4, 99, 80 },
    { "campfire", 69, 99.4 }, { "log", 70.8, 98, 40 }, { "tent", 74.6, 99, 60 }, { "cage", 50.4, 111, 30 }, { "pickaxe", 72, 104.6, 40 },
    { "pickaxe", 57, 109.6, 90 }, { "cold_rock", 84, 98, 20 }, { "cold_rock", 49, 99, 80 }, { "rubble", 60, 113 }, { "rubble", 79, 112, 70 },
    { "brazier", 55, 112, 0, 1 }, { "brazier", 64.6, 95, 0, 1 }, { "brazier", 80.6, 98.6, 0, 1 }, { "crystal", 83, 105, 0, 1.2 }, { "cold_lamp", 65, 106, 0, 1 },
}

scatter { "rubble", where = step(0.6, 0.4, abs(pools + 0.5)) * step(0.5, 1, halls) * step(4, 5, distance { { 64, 72 } }) * 0.3, apart = 2.4, size = { 0.5, 0.9 }, seed = 1 }
scatter { "skull", "bones", "old_sword", where = step(1, 2, halls) * step(0, -0.6, pools) * 0.16, apart = 4, size = { 0.9, 1.1 }, seed = 2 }
scatter { "cold_rock", where = words.seen() * step(-3, -4, open) * 0.5, apart = 5, size = { 0.8, 1.5 }, seed = 3 }
scatter { "crystal", where = words.seen() * step(-2.5, -3, open) * 0.12, apart = 6, size = { 0.9, 1.5 }, seed = 4 }
pebbles { where = step(0.4, 0.2, abs(pools + 0.2)) * 0.5 + step(0, 0.5, quarry) * 0.3, thick = 1.6, size = 0.12, color = "6C7896", seed = 1 }
