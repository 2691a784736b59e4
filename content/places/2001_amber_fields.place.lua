-- The Amber Fields: grain, stubble and rust-red trees under a mill.
local words = include "places/words.part"

size(128, 128)
music(103)
light { color = { 1.02, 0.72, 0.36 } }

-- Around the mill all is placed as the player sees it: to the right, and away.
local function spot(right, away) return 64 + (right + away) * 0.7071, 64 + (away - right) * 0.7071 end
local function at(right, away) return { spot(right, away) } end

ground("B9A756", "A5964C")
ground("CDB966", "BFA95A", waves(3.2, 21) - 0.1)
ground("9DAA62", "87995A", max(north - 124.5, -2.5 - east) + noise(2, 3) * 0.5) -- towards Stonehaven and Willowford it is green

local road = words.roads({
    { 1.1, { { -22, 60 }, { 4, 64 }, { 20, 66 }, { 38, 63 }, { 50, 66.5 }, at(-9, -2.2), at(-3.5, -0.6), at(1.5, -0.4), at(5.5, 2.8),
        at(8, 8), { 83, 66 }, { 95, 58 }, { 100, 44 }, { 106, 32 }, { 114, 23 }, { 122, 20 }, { 150, 14 } } },
    { 1, { at(8, 8), { 79, 72 }, { 77, 86 }, { 68, 100 }, { 66, 112 }, { 64, 122 }, { 63, 150 } } },
    { 0.7, { at(0, -0.5), at(2.4, -4), at(2.6, -12), { 46, 42 }, { 40, 30 }, { 22, 26 }, { 12, 14 } } },
    { 0.7, { { 78, 80 }, { 90, 88 }, { 102, 92 }, { 106, 102 }, { 106, 110 } } },
    { 0.7, { { 102.6, 38 }, { 108, 36.4 }, { 113, 33 }, { 115.4, 28 } } },
}, { { 1.6, 115.7, 28.3 }, { 4, 106, 110 }, { 1.6, 64, 121 }, { 6, 56, 27 } }, { "A47850", "95694A", "D9BF90", "CAAB7C", "E6D0A4", "DABF92" })

-- Grain stands on raised ground, and nobody walks through the thick of it.
local acres = {
    { at(-4.4, 2.4), at(4.2, 2.4), at(6.8, 11), at(2, 17), at(-4.6, 14) }, { at(0.9, -2.9), at(-9, -2.9), at(-9.5, -12), at(0.7, -13) },
    { at(4.4, -2.6), at(13, -2.2), at(13, -13), at(4.8, -13) },
    { { 8, 71 }, { 22, 71.5 }, { 24, 84 }, { 7, 86 } }, { { 12, 52 }, { 24, 50 }, { 26, 59 }, { 12, 59 } },
    { { 35, 70 }, { 47, 71 }, { 48, 84 }, { 34, 84 } }, { { 12, 92 }, { 30, 90 }, { 33, 108 }, { 10, 110 } },
    { { 40, 91 }, { 58, 88 }, { 58, 104 }, { 38, 107 } }, { { 62, 78.5 }, { 73, 80 }, { 70, 92 }, { 62, 90 } },
    { { 93, 64 }, { 112, 62 }, { 114, 68 }, { 92, 71 } }, { { 70, 8 }, { 86, 8 }, { 84, 30 }, { 68, 32 } },
    { { 84, 38 }, { 94, 37 }, { 90, 50 }, { 82, 50 } }, { { 40, 8 }, { 58, 7 }, { 58, 18 }, { 40, 18 } },
    { { 72, 106 }, { 90, 108 }, { 90, 120 }, { 72, 120 } }, { { 38, 112 }, { 58, 112 }, { 58, 120.5 }, { 38, 120.5 } },
    { { 130, 40 }, { 149, 40 }, { 149, 66 }, { 130, 66 } }, { { 130, 84 }, { 149, 84 }, { 149, 110 }, { 130, 110 } },
}
local grain = -1000
for _, corners in ipairs(acres) do grain = max(grain, inside(corners)) end
grain = min(grain + noise(2, 4) * 0.25, -0.55 - road)
ground("94602E", "84522C", grain)
ground("96743A", "886832", grain - 0.16)
height(waves(7, 1) * 0.1 + 0.5 * min(1, max(0, grain / 0.16)))
blocked(grain - 0.4)

local mills = { { "mill", spot(-7.4, 3.6) }, { "mill", 30, 112.5, -30 }, { "mill", 92, 104, 20 } }
words.put_all(mills)
for _, thing in ipairs {
    { "scarecrow", 0.9, 4.3, 38, 1.1, 0.05 }, { "hay", -3.4, 1.6, 65, 0.85 }, { "hay", -5, 0.9, 20, 0.85 }, { "hay", 5.5, -1.2, 100, 0.85 },
    { "hay", 3.9, 5.3, 30, 0.8, 0.1 }, { "amber_1", 7.9, 0.6, 65, 0.95 }, { "amber_2", 9.8, 6.6, 0, 1.1 }, { "amber_3", -11.5, 9, 0, 1 },
    { "amber_1", -8.4, -3.9, 160, 0.8 }, { "amber_bush", 6.4, 1.4 }, { "amber_bush", -9.4, 1.2 }, { "amber_bush", 3.5, -2.6 },
    { "amber_bush", 9.2, -1.4 },
} do
    local x, z = spot(thing[2], thing[3])
    put(thing[1], x, z, thing[4] or 0, thing[5] or 1, thing[6] or 0)
end
row("wall", { at(4.8, 0.1), at(7, 0), at(9.4, 0.5), at(12.4, 1.5) })
row("fence", { at(-10.5, -3.3), at(-6, -2.9), at(-3.2, -2), at(0.4, -2.1) })

words.put_all {
    { "scarecrow", 15, 78, 38, 1.1 }, { "scarecrow", 41, 77, 60, 1.1 }, { "scarecrow", 21, 100, 20, 1.1 }, { "scarecrow", 48, 98, 38, 1.1 },
    { "scarecrow", 77, 20, 38, 1.1 }, { "scarecrow", 102, 66.5, 38, 1.1 }, { "scarecrow", 80, 113, 30, 1.1 },
    { "hay", 27, 63, 65, 0.85 }, { "hay", 30, 69.4, 20, 0.85 }, { "hay", 24.7, 87.5, 100, 0.85 }, { "hay", 60, 96, 30, 0.8 }, { "hay", 60.6, 98, 80, 0.85 },
    { "hay", 88, 33, 40, 0.85 }, { "hay", 115, 60, 10, 0.85 }, { "hay", 9, 61.4, 70, 0.8 }, { "hay", 60.8, 118.8, 30, 0.85 },
    { "gate", 4, 64, 90 }, { "gate", 64, 122, 0 }, { "gate", 122, 20, 90 },
    { "signpost", 8, 60.9 }, { "signpost", 61, 117 }, { "signpost", 118.6, 17.4 }, { "signpost", 76.4, 61.2 },
    { "lamp", 114.4, 30.2, 200 }, { "barrel", 118.6, 29.4 }, { "crate", 118.9, 28.2, 20 }, { "crate", 111.4, 31, 50 }, { "barrel", 118, 30.2, 0, 0.85 },
}
row("wall", { { 4, 67.4 }, { 3.6, 78 }, { 4.4, 92 } })
row("wall", { { 4, 60.6 }, { 4.5, 50 }, { 3.5, 38 } })
row("wall", { { 67.4, 122 }, { 78, 121.6 }, { 96, 122.4 } })
row("wall", { { 60.6, 122 }, { 50, 122.4 }, { 34, 121.6 } })
row("wall", { { 122, 23.4 }, { 122.4, 34 }, { 121.6, 48 } })
row("wall", { { 122, 16.6 }, { 121.6, 4 } })
row("fence", { { 26, 59.8 }, { 26.4, 49.4 }, { 11, 51 } })
row("fence", { { 49, 70.4 }, { 49.4, 85 }, { 33, 85.2 } })
row("fence", { { 95.4, 36 }, { 91.4, 51.2 } })

-- The duelling ring: one looks over the fence in front, and against the palisade behind.
for i = 0, 17 do
    local angle = math.rad(i * 20)
    local x, z = 56 + 6 * math.sin(angle), 27 + 6 * math.cos(angle)
    local isBehind = math.sin(angle) + math.cos(angle) > 0.2
    if i ~= 11 and i ~= 12 then put(isBehind and "palisade" or "fence", x, z, i * 20) end
end
words.put_all {
    { "flag", 60.6, 32.4, 45, 1.1 }, { "flag", 54, 33.6, 45, 1.1 }, { "flag", 63, 25, 45, 1.1 }, { "bench", 57.6, 34.4, 45 },
    { "campfire", 62.6, 30.6 }, { "barrel", 64, 28.8 }, { "crate", 64.2, 27.6, 30 }, { "old_sword", 57.8, 29.6, 60 },
}

-- Trees keep to the edges of the fields, out of sight of gates and people.
local open = -lines {
    { 0, { { 61, 60 } } }, { 0, { { 1.5, 61.5 } } }, { 0, { { 4, 64 } } }, { 0, { { 62, 119.5 } } }, { 0, { { 64, 122 } } }, { 0, { { 119.5, 17.5 } } },
    { 0, { { 122, 20 } } }, { 0, { { 113.5, 25.5 } } }, { 0, { { 116, 28 } } }, { 0, { { 104, 108 } } }, { 0, { { 106, 110 } } },
}
local free = words.seen() * step(4.2, 5.5, open) * step(0, -1.2, road) * step(0, -0.8, grain) * step(3.5, 4.5, words.away_from(mills))
local edge = words.edge(128, 128, 14, 4)
local green = step(122.5, 124.5, north)
scatter { "amber_1", "amber_2", "amber_3", where = free * (1 - green) * max(edge * 0.8, 0.16), apart = 5.4, size = { 0.85, 1.15 }, seed = 1 }
scatter { "fir_1", "fir_2", where = free * green * 0.9, apart = 3.6, size = { 0.9, 1.2 }, seed = 4 }
scatter { "amber_bush", where = free * (1 - green) * 0.22, apart = 3.4, seed = 2 }

grass { where = step(0.1, 0.14, grain), rows = 0.5, count = 3, height = 0.48, width = 0.17, low = "AC802E", high = "F2D478", lean = 0.3, seed = 2 }
grass { where = step(0.06, 0.04, abs(grain + 0.02)), thick = 70, count = 2, height = 0.85, width = 0.13, low = "9A682C", high = "F4D272", lean = 0.16, seed = 3 }
local stubble = step(-0.1, -0.3, road) * step(0, -0.1, grain)
grass { where = stubble * max(waves(2.2, 31) * 1.2, 0.04), thick = 5, height = 0.26, low = "BF9A48", high = "F2D985", seed = 4 }
flowers { where = stubble * step(0.2, 0.3, waves(2.2, 51)) * 0.5, thick = 5, color = "EC4A34", heart = "5A2430", size = 0.085, height = 0.26, seed = 1 }
flowers { where = stubble * step(0.2, 0.3, waves(2.2, 52)) * 0.5, thick = 5, color = "FFF2DC", heart = "FFC84A", size = 0.085, height = 0.26, seed = 2 }
pebbles { where = step(0.22, 0.18, abs(road)), thick = 2, size = 0.1, color = "B9A494", seed = 1 }
