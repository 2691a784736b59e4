-- Below the tab of the team, where the quests stand otherwise.
UIManager.Window("Companions", 63070, EUIAnchor.eLeft, UI_MODE.UI_MODE_STATIC_NORMAL, UI_MODE.UI_MODE_NOMAL_MAINUI)

local texts = { alone = 630726 }
local most = 5
local changes = { EEvent.UpdateMyTeam, EEvent.UpdateTeammateAttr }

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
    -- Where the quests go, the player has turned to his team.
    local isTurned = false
    self:Hear({ EEvent.UI_OnShow, EEvent.UI_OnHide }, function(event, arguments)
        if arguments[0].CurPanel == EUIPanel.eTaskUI then isTurned = event == EEvent.UI_OnHide end
        self:Find("List").active = isTurned and not UIManager.IsBelowTabsTaken()
    end)
    self:Draw()
end
