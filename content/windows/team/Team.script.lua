UIManager.Window("Team", EUIPanel.eTeamMainUI, EUIAnchor.eCenter, UI_MODE.UI_MODE_DYNAMIC)

local texts = {
    title = 630714, level = 630710, leads = 630711, fallen = 630712, away = 630713, near = 630715, invite = 630716,
    asked = 630717, alone = 630718, nobody = 630719, leave = 630720, begin = 630721, appoint = 630722, dismiss = 630723,
    inviteAll = 630724, askLeave = 630725,
}
local most, shownStrangers = 5, 5
local signs = { "sword", "staff", "bow" } -- of the classes
local framesBetweenLooks = 30

-- --- Those who are with him ---

local function state(member)
    if TeamManager.IsDead(member) then return Text(texts.fallen) end
    if TeamManager.IsAway(member) then return Text(texts.away) end
    return TeamManager.Leads(member) and Text(texts.leads) or ""
end

function Team:DrawMembers()
    local members = TeamManager.Members()
    for i = 1, most do
        local path, member = "Members/Row" .. i, members[i]
        local row = self:Find(path)
        row.active = member ~= nil
        if member then
            row:GetComponent("Sprite").picture = member.actorId == self.chosen and "row_on" or "row"
            row:Find("Sign"):GetComponent("Sprite").picture = signs[member.job] or "person"
            self:Write(path .. "/Name", member.name)
            self:Write(path .. "/Level", Text(texts.level, member.level))
            self:Write(path .. "/State", state(member))
            row:Find("Hp"):GetComponent("ProgressBar").value = member.hp / math.max(member.maxHp, 1)
        end
    end
    self:Write("Count", #members > 0 and #members .. "/" .. most or "")
    self:Find("Alone").active = #members == 0
end

-- What the captain can do with the one whom he has chosen.
function Team:DrawActions()
    local isThere = false
    for _, member in ipairs(TeamManager.Members()) do
        isThere = isThere or member.actorId == self.chosen and not TeamManager.IsOwn(member)
    end
    local leads = TeamManager.CGetCaptain() ~= 0 and isThere
    self:Find("Appoint").active, self:Find("Dismiss").active = leads, leads
    self:Find("Leave").active = TeamManager.CIsInTeam() and not leads
    self:Find("Begin").active = not TeamManager.CIsInTeam()
end

-- --- Whom he could ask ---

function Team:DrawStrangers()
    local list = TeamManager.Strangers()
    self.strangers = {}
    for i = 1, shownStrangers do
        local path, stranger = "Strangers/Row" .. i, list[i]
        self:Find(path).active = stranger ~= nil
        if stranger then
            local player = stranger.player
            self.strangers[i] = player.Name
            self:Write(path .. "/Name", player.Name)
            self:Write(path .. "/Level", Text(texts.level, player.Level))
            local isAsked = self.asked[player.Name] ~= nil
            self:Write(path .. "/Invite/Label", Text(isAsked and texts.asked or texts.invite))
            self:Find(path .. "/Invite"):GetComponent("Button").enabled = not isAsked
            self:Find(path .. "/Invite").active = #TeamManager.Members() < most
        end
    end
    self:Find("Nobody").active = #list == 0
    self:Find("InviteAll").active = #list > 0 and #TeamManager.Members() < most
end

function Team:Invite(i)
    local name = self.strangers[i]
    if not name or self.asked[name] then return end
    self.asked[name] = true
    Request("CTeamInviteJoinTeam", { name = name })
end

-- --- The window ---

function Team:Draw()
    self:DrawMembers()
    self:DrawActions()
    self:DrawStrangers()
end

-- What a tap does there may change all that is seen.
function Team:Offer(path, act)
    self:OnClick(path, function()
        act()
        self:Draw()
    end)
end

function Team:Init()
    self.asked, self.strangers, self.frames = {}, {}, 0
    for path, text in pairs {
        title = texts.title, Alone = texts.alone, Near = texts.near, Nobody = texts.nobody,
        ["Leave/Label"] = texts.leave, ["Begin/Label"] = texts.begin, ["Appoint/Label"] = texts.appoint,
        ["Dismiss/Label"] = texts.dismiss, ["InviteAll/Label"] = texts.inviteAll,
    } do self:Write(path, Text(text)) end
    for i = 1, most do
        self:Offer("Members/Row" .. i, function()
            local member = TeamManager.Members()[i]
            self.chosen = member and member.actorId ~= self.chosen and member.actorId or nil
        end)
    end
    for i = 1, shownStrangers do self:Offer("Strangers/Row" .. i .. "/Invite", function() self:Invite(i) end) end
    self:Offer("InviteAll", function()
        for i = 1, math.min(#self.strangers, most - math.max(#TeamManager.Members(), 1)) do self:Invite(i) end
    end)
    self:Offer("Begin", function() Request("CTeamCreateTeam", { type = 0 }) end)
    self:Offer("Appoint", function() Request("CTeamSetToBeCaptain", { actorID = self.chosen }) end)
    self:Offer("Dismiss", function() Request("CTeamGetRidOfMember", { actorID = self.chosen }) end)
    self:Offer("Leave", function()
        Ask(Text(texts.askLeave), Text(texts.leave), function() Request("CTeamExitTeam") end)
    end)
    self:OnClick("close-btn", function() SendEvent(EEvent.UI_Destory, Team.number) end)
    self:Hear({ EEvent.UpdateMyTeam }, function() self:Draw() end)
    self:Hear({ EEvent.UpdateTeammateAttr }, function() self:DrawMembers() end)
end

function Team:Show()
    self.asked, self.chosen = {}, nil
    self:Draw()
end

-- People come and go.
function Team:Update()
    self.frames = (self.frames + 1) % framesBetweenLooks
    if self.frames == 0 then self:DrawStrangers() end
end
