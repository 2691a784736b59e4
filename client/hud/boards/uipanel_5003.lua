-- Over a monster. Its life, with name and level on it, covers the plain name. It says short things in the upper plate,
-- and lines of stories in the bubble, which stands before it.
local boards = include "ui/boards.part"
local ui = boards.ui
local speech = boards.depth.speech

local function around(name, margin)
    local function edge(share, offset) return { target = ref(name), share = share, offset = offset } end
    return edge(0, -margin), edge(1, margin), edge(0, -margin * 0.6), edge(1, margin * 0.6)
end

local left, right, bottom, top = around("TalkMessage", 14)

return object "MonsterHead" {
    boards.text("MonsterName", { y = 14 }),
    boards.life("xietiaotexiao1", 4, 204, 20) {
        boards.text("monsterInfo", { depth = boards.depth.text, effect = "None" }),
    },
    boards.picture("Talk", {
        picture = "bubble", kind = "Sliced", width = 100, height = 40, depth = speech,
        left = left, right = right, bottom = bottom, top = top,
        boards.picture("Tail", {
            picture = "bubble_tail", width = 22, height = 14, depth = speech, pivot = { 0.5, 1 },
            top = { target = ref "Talk", share = 0, offset = 4 }, bottom = { target = ref "Talk", share = 0, offset = -10 },
        }),
    }),
    boards.text("TalkMessage", {
        y = 40, width = 230, pivot = { 0.5, 0 }, depth = speech + 1, color = ui.color.ink, effect = "None",
    }),
    object "SpeakingMessage" {
        position = { 0, 28 }, scale = 1.5,
        boards.picture("bg", {
            picture = "bubble", kind = "Sliced", width = 172, height = 61, depth = speech + 2, pivot = { 0.5, 0.67 },
        }),
        object "Text" {
            position = { 0, -7 },
            Label {
                fontSize = 14, spacing = { 0, 1 }, width = 148, fit = "GrowHeight", alignment = "Center",
                color = ui.color.ink, depth = speech + 3, pivot = { 0.5, 0.67 },
            },
        },
    },
    boards.picture("MiningState", { picture = "dig", width = 28, y = 34 }),
    boards.brackets("grid"),
    boards.dodge(),
    boards.numbers(),
}
