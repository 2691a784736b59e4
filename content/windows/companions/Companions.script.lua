-- Below the tab of the team, where the quests stand otherwise.
UIManager.Window("Companions", 63070, EUIAnchor.eLeft, UI_MODE.UI_MODE_STATIC_NORMAL, UI_MODE.UI_MODE_NOMAL_MAINUI)

local text = Things.Text
local most = 5
local quests = 5240
local changes = { EEvent.UpdateMyTeam, EEvent.UpdateTeammateAttr }

-- The player has turned to his team. At first, the quests are still to come.
function Companions:IsWanted()
    local hasQuests = XUIManager.Sp():IsShow(quests)
    self.hasHadQuests = self.hasHadQuests or hasQuests
    return self.hasHadQuests and not hasQuests and not UIManager.IsBelowTabsTaken()
end

function Companions:Draw()
    local members = TeamManager.Members()
    self.transform:Find("List/Alone").active = #members == 0
    for i = 1, most do
        local row, member = self.transform:Find("List/Row" .. i), members[i]
        row.active = member ~= nil
        if member then
            row:Find("Name"):GetComponent("Label").text = member.name
            row:Find("Level"):GetComponent("Label").text = tostring(member.level)
            row:Find("Leads").active = TeamManager.Leads(member)
            local isAway = TeamManager.IsAway(member)
            row:Find("Hp"):GetComponent("ProgressBar").value = isAway and 0 or member.hp / math.max(member.maxHp, 1)
        end
    end
end

function Companions:Init()
    self.transform:Find("List/Alone/Label"):GetComponent("Label").text = text(630726)
    self.list = self.transform:Find("List")
    self.list.active = false
    self:Hear(changes, function() self:Draw() end)
    self:Hear({ EEvent.TweenPos }, function(_, arguments) UIManager.PushAside(self.transform, arguments[0]) end)
    self:Draw()
end

function Companions:Update()
    local isWanted = self:IsWanted()
    if self.list.active ~= isWanted then self.list.active = isWanted end
end
