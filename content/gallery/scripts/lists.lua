lists = {}

local first = { "Ael", "Bri", "Cor", "Da", "El", "Fen", "Gar", "Hal", "Is", "Jor" }
local last = { "wen", "dan", "mira", "thor", "ra", "lin", "gast", "vel", "na", "rik" }

-- Entry 0 is the best player.
local function fill(row, entry)
    local function set(name, text) row:Find(name):GetComponent("Label").text = text end
    set("Rank", tostring(entry + 1))
    set("Name", first[entry % 10 + 1] .. last[math.floor(entry / 7) % 10 + 1])
    set("Score", tostring(99840 - entry * 93))
end

function lists.Open(page)
    local players = page:FindBelow("Players"):GetComponent("RecyclingList")
    players.onShowRow:Add(function(row, _, realIndex) fill(row, -realIndex) end)
    players:Refresh()

    local view = page:Find("Thousand/View/Content"):GetComponent("ScrollView")
    for name, share in pairs { First = 0, Middle = 0.5, Last = 1 } do
        page:Find("Thousand/" .. name):GetComponent("Button").onClick:Add(function()
            view:ScrollToShare(Vector2(0, share))
        end)
    end
end
