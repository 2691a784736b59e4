-- Somebody wants to be in one team with the player. For a while, a sign in the status bar waits for his answer.
UIManager.Box("TeamInvitation", EUIPanel.eTeamInviteUI)

local texts = {
    invitation = 630700, application = 630701, invites = 630702, applies = 630703, accept = 630704, refuse = 630705,
}
local patience = 60 -- seconds
local prompts = {}  -- the oldest first

local function answer(place, accepts)
    local prompt = table.remove(prompts, place)
    if not prompt then return end
    local yes = accepts and 1 or 0
    if prompt.m_actorID ~= 0 then
        Request("CTeamReplyJoinTeam", { actorID = prompt.m_actorID, result = yes })
    else
        Request("CTeamReplyInviteJoinTeam", { name = prompt.m_name, isAccept = yes, isAutoAccept = 0 })
    end
end

local function show()
    local open = UIManager:FindUI(TeamInvitation.number)
    if #prompts == 0 then
        SendEvent(EEvent.UI_Hide, TeamInvitation.number)
        SendEvent(EEvent.TeamTip, false)
    elseif open then
        open:Draw()
    end
end

local function lapse(prompt)
    for place, waiting in ipairs(prompts) do
        if waiting == prompt then
            answer(place, false)
            return show()
        end
    end
end

HearEvents({ EEvent.TeamTip }, function(_, arguments)
    local asked = arguments[1]
    if not arguments[0] or not asked then return end
    local place = #prompts + 1
    for i, prompt in ipairs(prompts) do
        if prompt.m_name == asked.m_name then place = i end
    end
    prompts[place] = asked
    XTimerManager.Sp():AddTimer(patience, 0, function() lapse(asked) end)
    show()
end)
HearEvents({ EEvent.LuaDataClean }, function() prompts = {} end)

function TeamInvitation:Draw()
    local prompt = prompts[1]
    local isApplicant = prompt and prompt.m_actorID ~= 0
    self:Write("title/Label", Text(isApplicant and texts.application or texts.invitation))
    local words = isApplicant and texts.applies or texts.invites
    self:Write("Words", prompt and Text(words, prompt.m_name, prompt.m_level) or "")
end

function TeamInvitation:Init()
    self:Write("Accept/Label", Text(texts.accept))
    self:Write("Refuse/Label", Text(texts.refuse))
    for button, accepts in pairs({ Accept = true, Refuse = false }) do
        self:OnClick(button, function()
            answer(1, accepts)
            show()
        end)
    end
    self:OnClick("close-btn", function() SendEvent(EEvent.UI_Hide, TeamInvitation.number) end) -- the sign still waits
end

function TeamInvitation:Show() self:Draw() end
