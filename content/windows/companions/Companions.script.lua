-- Below the tab of the team, where the quests stand otherwise.
UIManager.Window("Companions", 63070, EUIAnchor.eLeft, UI_MODE.UI_MODE_STATIC_NORMAL, UI_MODE.UI_MODE_NOMAL_MAINUI)

local texts = { alone = 630726 }
local most = 5
local changes = { EEvent.UpdateMyTeam, EEvent.UpdateTeammateAttr }
-- What its tab does, in towns and in dungeons, and windows that come and go below it.
local turns = {
    EEvent.UI_OnShow, EEvent.UI_OnHide, EEvent.UI_Hide, EEvent.Activity_Page_Show, EEvent.GoldActivityPanelState,
}

local function isTurnedTo()
    local tabs = LuaStaticTools.GetUILogic(EUIPanel.eTaskAndTeamUI)
    local isForTeam = XMainUIManager.Sp().m_btnStateArray[1] == 1
    return tabs ~= nil and isForTeam and tabs.object:Find("task_button/team_button/select").active
end

function Companions:Draw()
    local members = TeamManager.Members()
    self:Find("List/Alone").active = #members == 0
    for i = 1, most do
        local row, member = self:Find("List/Row" .. i), members[i]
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
    self:Write("List/Alone/Label", Text(texts.alone))
    self:Find("List").active = false
    self:Hear(changes, function() self:Draw() end)
    UIManager.StandBelowTabs(self)
    self:Hear(turns, function()
        -- What the place tells has given way to the team, and all else to that.
        local isFree = XUIManager.Sp():IsShow(EUIPanel.eRightActivityPanelUI) or not UIManager.IsBelowTabsTaken()
        self:Find("List").active = isTurnedTo() and isFree
    end)
    self:Draw()
end
