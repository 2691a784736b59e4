-- Over a player. Titles stand in rows above his name, as many as he has; what goes on with him is told below it.
local boards = include "ui/boards.part"
local ui = boards.ui
local marks = boards.depth.marks

local function edge(share, offset)
    return { target = ref "PlayerName", share = share, offset = offset }
end

return object "PlayerHead" {
    boards.text("PlayerName", { size = 40, y = 24, scale = 0.5, depth = boards.depth.text }),
    boards.life("xietiaotexiao2", -6, 84, 7) {},
    object "BeyondMainUI" {
        boards.text("GuildTitle", { color = ui.color.good }),
        boards.text("AchieveName", {
            boards.text("star", { text = "★", size = 18, right = { target = ref "AchieveName", share = 0, offset = -3 } }),
            boards.text("star2", { text = "★", size = 18, left = { target = ref "AchieveName", share = 1, offset = 3 } }),
        }),
        boards.picture("Title", { width = 124, height = 30 }),
        boards.picture("Touxian", { width = 76, height = 44, y = 14, scale = { 0.5, 0.5, 1 }, right = edge(0, -3) }),
        boards.picture("teamIcon", { picture = "team", width = 30, y = 14, left = edge(0, -34), right = edge(0, 0) }),
        boards.picture("TeamFlag", { width = 28, y = 14, pivot = { 3.8, 0.5 } }),
        boards.picture("mounttitle", { width = 28, y = 14, left = edge(1, 4) }),
        object "vest" {
            boards.picture("loot", { picture = "loot", width = 28, y = 14, left = edge(1, 4) }),
            boards.text("Label", {
                color = ui.color.accent, y = 14, left = { target = ref "loot", share = 1, offset = 4 },
            }),
        },
        boards.text("OffLineName", { color = ui.color.soft, y = -22 }),
        boards.text("questState", { color = ui.color.accent, y = -22 }),
        object "AutoName" {
            position = { 0, -22 },
            object "FindTreasure" { boards.text("label", { color = ui.color.accent }) },
            object "NormalFind" { boards.picture("Way", { picture = "way", width = 28 }) },
        },
        object "AutoFight" { position = { 60, -9 }, boards.picture("fight", { picture = "fight", width = 28 }) },
        boards.picture("levelup", { picture = "levelup", width = 84, height = 96, y = 110, depth = marks }),

        boards.brackets("grid"),

        boards.glyphs("FlyStringNormal", "c", { y = -84 }),
        boards.glyphs("FlyStringMyself", "c", { y = -84, isLabel = true }),
        boards.glyphs("FlyStringAddHp", "h", { y = -84 }),
        boards.glyphs("FlyStringAddMp", "m", { y = -84 }),
        boards.glyphs("CriticalBit", "c", { y = -84, size = 1.2 }),
        boards.dodge(),
        boards.numbers(),
    },
}
