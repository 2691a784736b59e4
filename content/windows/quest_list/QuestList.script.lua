UIManager.Window("QuestList", EUIPanel.eTaskUI, EUIAnchor.eLeft, UI_MODE.UI_MODE_STATIC_NORMAL,
    UI_MODE.UI_MODE_NOMAL_MAINUI)

local texts = { idle = 630166 }
local changes = { EEvent.NpcQuestStateChange, EEvent.Main_PropLevel, EEvent.Main_PropExp, EEvent.GoldActivityPanelState }

function QuestList:Draw()
    local name, state = QuestManager.Ahead()
    local isFree = not UIManager.IsBelowTabsTaken()
    self:Find("Quest").active = name ~= nil and isFree
    self:Find("Idle").active = name == nil and QuestManager.IsKnown() and isFree
    if not name then return end
    self:Write("Quest/Name", name)
    self:Write("Quest/State", state)
    self:Find("Quest/Done").active = QuestManager.IsDone()
end

function QuestList:Init()
    self:Write("Idle/Label", Text(texts.idle))
    self:OnClick("Quest", QuestManager.Go)
    self:OnClick("Idle", QuestManager.Go)
    self.this:NewInvokeRepeating(QuestManager.Step, 1, 1)
    self:Hear(changes, function() self:Draw() end)
    UIManager.StandBelowTabs(self)
end

function QuestList:Show() self:Draw() end
