-- Willowford: a village at a ford.
size(128, 128)
music(101)

local river = curve { { 90, -20 }, { 88, 10 }, { 82, 40 }, { 84, 62 }, { 92, 90 }, { 96, 148 } }
local road = curve { { 150, 66 }, { 118, 64 }, { 90, 62 }, { 64, 64 }, { 40, 60 }, { 20, 70 }, { -20, 60 } }
local path = max(1.3 - distance(road), 3 - distance { { 64, 64 } }) + noise(1.6, 7) * 0.28 + noise(0.55, 8) * 0.1
local away = distance(river)
local near_ford = step(5, 0, distance { { 84, 62 } })

height(waves(7, 1) * 0.14 * step(3, 5, away) - step(3, 1.4, away + noise(2.3, 3) * 0.25) * (0.9 - 0.55 * near_ford))
ground("93AB4C", "7A9A48")
ground("ADB955", "9BAE4E", waves(3.4, 21) - 0.12)
ground("BD9D74", "A08464", 3 - away + noise(1.4, 9) * 0.3)
ground("AD875E", "9D7A56", path + 0.13)
ground("D9B88C", "CBA67A", path)
ground("E5C9A0", "DBBB90", path - 0.62 + noise(0.9, 12) * 0.25)
water { level = -0.24, shallow = "86CFC6", deep = "2B7A96", foam = "E9F5E6" }

put("house_coral", 58, 69, 59)
put("well", 66, 68, 20)
put("lamp", 61, 62, 45)
put("lamp", 70, 66, 225)
scatter { "tree_1", "tree_2", "tree_3", where = step(4, 6, away) * step(-4, -7, path) * 0.6, apart = 6, size = { 0.9, 1.1 }, seed = 1 }
grass { where = step(-0.1, -0.3, path) * step(3, 4, away) * waves(2.2, 31) * 1.3, low = "86A044", high = "CDD26A", seed = 2 }
