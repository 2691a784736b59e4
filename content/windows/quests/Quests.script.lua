UIManager.Window("Quests", EUIPanel.eQuestUI, EUIAnchor.eCenter, UI_MODE.UI_MODE_DYNAMIC)

local texts = { title = 630164, idle = 630166, reward = 630167, more = 630168, lead = 630162 }
local rows, coinsOfEach, beforeFirst = 6, 100, 3000
local changes = { EEvent.NpcQuestStateChange, EEvent.Main_PropLevel, EEvent.Main_PropExp }

-- The current one, and before it those that are done, the latest first.
local function collect()
    local list, all = { QuestManager.Current() }, Rows("XCfgQuest")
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
            XSpringActivity.MakeActionIcon(self:Find("Detail/Slot" .. shown), quest.award[i], 0, 0,
                i < #quest.awardCount and quest.awardCount[i] or 1)
        end
    end
    for i = 1, 2 do self:Find("Detail/Slot" .. i).active = i <= shown end
end

function Quests:Draw()
    local list = collect()
    self.quests = list
    self:Find("None").active = QuestManager.Current() == nil
    self:Find("Detail").active = #list > 0
    for i = 1, rows do
        local row = self:Find("Rows/Row" .. i)
        row.active = list[i] ~= nil
        if list[i] then
            row:GetComponent("Sprite").picture = i == self.chosen and "row_on" or "row"
            self:Write("Rows/Row" .. i .. "/Name", Text(list[i].name))
            row:Find("Done").active = list[i].id <= QuestManager.Last()
        end
    end
    local quest = list[self.chosen] or list[1]
    if not quest then return end
    local isCurrent = quest == QuestManager.Current()
    self:Write("Detail/Name", Text(quest.name))
    self:Write("Detail/Ask", Text(quest.ask))
    self:Write("Detail/State", isCurrent and QuestManager.State() or Text(quest.thanks))
    self:Write("Detail/More", Text(texts.more, UITools.GetCoinString(coinsOfEach * (quest.id - beforeFirst))))
    self:DrawRewards(quest)
    self:Find("Go").active = isCurrent
end

function Quests:Init()
    self.chosen = 1
    self:Write("title", Text(texts.title))
    self:Write("None", Text(texts.idle))
    self:Write("Detail/Reward", Text(texts.reward))
    self:Write("Go/Label", Text(texts.lead))
    for i = 1, rows do
        self:OnClick("Rows/Row" .. i, function()
            self.chosen = i
            self:Draw()
        end)
    end
    local function close() SendEvent(EEvent.UI_Destory, Quests.number) end
    self:OnClick("close-btn", close)
    self:OnClick("Go", function()
        close()
        QuestManager.Go()
    end)
    self:Hear(changes, function() self:Draw() end)
end

function Quests:Show()
    self.chosen = 1
    self:Draw()
end
