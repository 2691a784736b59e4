-- Where one takes part in something: a list of timed activities, and one of dungeons.
local texts = {
    activities = 628000, dungeons = 628001, fromLevel = 628002, goThere = 628003, running = 628004, soon = 628005,
    notNow = 628012, hours = 628006, brings = 628007, enter = 628008, power = 628009, forSeveral = 628010,
    alone = 628011,
}
local good, soft, bad = "[A9D873]", "[C8B596]", "[F08A72]"

local function rowsOf(tableName)
    local rows, list = Rows(tableName), {}
    for i = 0, #rows - 1 do list[#list + 1] = rows[i] end
    return list
end

-- `source` knows what is in the list. Of each entry it tells its icon, its state (and perhaps another one for the page),
-- what it is about, what it brings (as a text, and perhaps things), what it asks for, and whether the way in is open.
local function Window(name, number, title, source)
    local class = UIManager.Window(name, number, EUIAnchor.eCenter, UI_MODE.UI_MODE_DYNAMIC)

    function class:Draw()
        for i, entry in ipairs(self.entries) do
            self.rows[i]:GetComponent("Sprite").picture = i == self.chosen and "row_on" or "row"
            self.rows[i]:Find("State"):GetComponent("Label").text = source.State(entry)
        end
        self:DrawChosen(self.entries[self.chosen])
    end

    function class:DrawChosen(entry)
        self:Write("Detail/Name", entry.name)
        self:Write("Detail/State", (source.Status or source.State)(entry))
        self:Write("Detail/About", source.About(entry))
        self:Write("Detail/Brings", source.Brings(entry))
        self:Write("Detail/Need", source.Need(entry))
        local things = source.Things(entry)
        for i, icon in ipairs(self.icons) do
            local isThere = things and i <= #things
            self.slots:Find("Slot" .. i).active = isThere or false
            if isThere then icon:SetSpriteByID(things[i - 1]) end
        end
        self:Enable("Enter", source.IsOpen(entry))
    end

    function class:MakeRow(i, entry)
        local row = XUtil.Instantiate(self:Find("Row"), self:Find("List/Rows"))
        row.name, row.active = "Row" .. i, true
        row:Find("Icon"):GetComponent("Sprite").picture = source.Icon(entry)
        row:Find("Name"):GetComponent("Label").text = entry.name
        self:OnClick(row, function()
            self.chosen = i
            self:Draw()
        end)
        return row
    end

    function class:Init()
        self.entries, self.chosen = rowsOf(source.tableName), 1
        self:Write("title", Text(title))
        self:Write("Enter/Label", Text(source.enterText))
        self.slots, self.icons = self:Find("Detail/Slots"), {}
        for i = 1, self.slots.childCount do
            self.icons[i] = self.slots:Find("Slot" .. i):AddComponent("XActionIcon")
            self.icons[i]:BindParts()
        end
        self.rows = {}
        for i, entry in ipairs(self.entries) do self.rows[i] = self:MakeRow(i, entry) end
        self:Find("List/Rows"):GetComponent("Grid"):Reposition()
        self:OnClick("Enter", function()
            SendEvent(EEvent.UI_Hide, number)
            source.Enter(self.entries[self.chosen])
        end)
        self:OnClick("close-btn", function() SendEvent(EEvent.UI_Hide, number) end)
        self:Hear(source.changes, function() self:Draw() end)
    end

    function class:Show()
        for i, entry in ipairs(self.entries) do
            if source.IsWanted and source.IsWanted(entry) then self.chosen = i end
        end
        self:Draw()
    end
end

local function isStrongEnough(level) return XLogicWorld.Sp().MainPlayer.Level >= level end
local function levelNeeded(level) return (isStrongEnough(level) and soft or bad) .. Text(texts.fromLevel, level) end

-- --- Activities ---

local soon, running = 0, 1 -- what the server says of them
local function statusOf(activity)
    local data = XActivityWinManager.Sp().ActivityDataDic:Item(activity.id)
    return data and data.nStatus
end

local activities = {
    tableName = "XCfgActivity", enterText = texts.goThere,
    changes = { EEvent.ActivityWin_Update, EEvent.Main_PropLevel },
}
function activities.Icon(activity) return activity.IconId end
local function say(activity, otherwise)
    local status = statusOf(activity)
    if status == running then return good .. Text(texts.running) end
    return soft .. (status == soon and Text(texts.soon) or otherwise)
end
function activities.State(activity) return say(activity, activity.openTime) end
function activities.Status(activity) return say(activity, Text(texts.notNow)) end
function activities.About(activity) return activity.Tips .. "\n" .. Text(texts.hours, activity.openTime) end
function activities.Brings(activity) return Text(texts.brings, activity.AwardTips) end
function activities.Things() end
function activities.Need(activity) return levelNeeded(activity.minLevel) end
function activities.IsOpen(activity)
    local status = statusOf(activity)
    return isStrongEnough(activity.minLevel) and (status == running or status == soon and activity.canEnterInPrepare ~= 0)
end
function activities.Enter(activity) XActivityWinManager.Sp():EnterActivity(activity.id) end
Window("Activities", 62800, texts.activities, activities)

-- --- Dungeons ---

local dungeons = { tableName = "XCfgFuBen", enterText = texts.enter, changes = { EEvent.Main_PropLevel } }
local function levelOf(dungeon) return dungeon.cond_param[0] end
local function placeOf(dungeon) return Rows("FubenConfig"):LuaGetConfig(dungeon.fubenId) end
function dungeons.Icon(dungeon) return dungeon.icon end
function dungeons.State(dungeon) return levelNeeded(levelOf(dungeon)) end
function dungeons.About(dungeon) return placeOf(dungeon).FbDesc .. "\n" .. Text(texts.power, dungeon.recommendPower) end
function dungeons.Brings(dungeon) return Text(texts.brings, dungeon.dropTip) end
function dungeons.Things(dungeon) return dungeon.drops end
function dungeons.Need(dungeon)
    local place = placeOf(dungeon)
    local most = place.MaxPlayCount
    return most > 1 and Text(texts.forSeveral, place.FbTime / 60, most) or Text(texts.alone, place.FbTime / 60)
end
function dungeons.IsOpen(dungeon) return isStrongEnough(levelOf(dungeon)) end
function dungeons.IsWanted(dungeon) -- by his quest
    local quest = QuestManager.Current()
    return quest and quest.place == dungeon.sceneId
end
function dungeons.Enter(dungeon)
    Request("CFuBenStartFuBen", { fubenId = dungeon.fubenId, fubenFlag = 0 })
end
Window("Dungeons", 62801, texts.dungeons, dungeons)
