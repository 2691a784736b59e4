UIManager.Window("Quests", 5238, EUIAnchor.eCenter, UI_MODE.UI_MODE_DYNAMIC)

local rows, coinsOfEach, beforeFirst = 6, 100, 3000
local text = Things.Text
local changes = { EEvent.NpcQuestStateChange, EEvent.Main_PropLevel }

-- The current one, and before it those that are done, the latest first.
local function collect()
    local list, all = { QuestManager.Current() }, XDBConfigManager.Sp():GetConfigManager("XCfgQuest")
    for i = #all - 1, 0, -1 do
        if all[i].id <= QuestManager.Last() and #list < rows then list[#list + 1] = all[i] end
    end
    return list
end

function Quests:DrawRewards(quest)
    local own, shown = XLogicWorld.Sp().MainPlayer.Vocation, 0
    for i = 0, #quest.award - 1 do
        local job = i < #quest.awardJob and quest.awardJob[i] or 0
        if job == 0 or job == own then
            shown = shown + 1
            XSpringActivity.MakeActionIcon(self.transform:Find("Detail/Slot" .. shown), quest.award[i], 0, 0,
                i < #quest.awardCount and quest.awardCount[i] or 1)
        end
    end
    for i = 1, 2 do self.transform:Find("Detail/Slot" .. i).active = i <= shown end
end

function Quests:Draw()
    local list = collect()
    self.quests = list
    self.transform:Find("None").active = QuestManager.Current() == nil
    self.transform:Find("Detail").active = #list > 0
    for i = 1, rows do
        local row = self.transform:Find("Rows/Row" .. i)
        row.active = list[i] ~= nil
        if list[i] then
            row:GetComponent("Sprite").picture = i == self.chosen and "row_on" or "row"
            self:Write("Rows/Row" .. i .. "/Name", text(list[i].name))
            row:Find("Done").active = list[i].id <= QuestManager.Last()
        end
    end
    local quest = list[self.chosen] or list[1]
    if not quest then return end
    local isCurrent = quest == QuestManager.Current()
    self:Write("Detail/Name", text(quest.name))
    self:Write("Detail/Ask", text(quest.ask))
    self:Write("Detail/State", isCurrent and QuestManager.State() or text(quest.thanks))
    self:Write("Detail/More", text(630168, coinsOfEach * (quest.id - beforeFirst)))
    self:DrawRewards(quest)
    self.transform:Find("Go").active = isCurrent and QuestManager.IsOpen()
end

function Quests:Init()
    self.chosen = 1
    self:Write("title", text(630164))
    self:Write("None", text(630166))
    self:Write("Detail/Reward", text(630167))
    self:Write("Go/Label", text(630162))
    for i = 1, rows do
        TouchListener.Of(self.transform:Find("Rows/Row" .. i)).onClick:Add(function()
            self.chosen = i
            self:Draw()
        end)
    end
    local function close() XEventManager.Sp():SendEvent(EEvent.UI_Destory, { 5238 }) end
    self.transform:Find("close-btn"):GetComponent("Button").onClick:Add(close)
    self.transform:Find("Go"):GetComponent("Button").onClick:Add(function()
        close()
        QuestManager.Go()
    end)
    self:Hear(changes, function() self:Draw() end)
end

function Quests:Show()
    self.chosen = 1
    self:Draw()
end
