-- Somebody wants to be in one team with the player. Until he answers, a sign in the status bar waits for him.
local window = 5316
UIManager.Box("TeamInvitation", window)

local answerApplicant, answerInvitation = 10, 11 -- messages

local prompts = {} -- the oldest first

HearEvents({ EEvent.TeamTip }, function(_, arguments)
    if not arguments[0] then return end
    local place = #prompts + 1
    for i, prompt in ipairs(prompts) do
        if prompt.m_name == arguments[1].m_name then place = i end
    end
    prompts[place] = arguments[1]
    local open = UIManager:FindUI(window)
    if open then open:Draw() end
end)
HearEvents({ EEvent.LuaDataClean }, function() prompts = {} end)

local function answer(accepts)
    local prompt = table.remove(prompts, 1)
    if not prompt then return end
    local yes = accepts and 1 or 0
    if prompt.m_actorID ~= 0 then
        TeamManager.Ask(answerApplicant, function(message)
            message:writeUint(prompt.m_actorID)
            message:writeByte(yes)
        end)
    else
        TeamManager.Ask(answerInvitation, function(message)
            message:writeUTF(prompt.m_name)
            message:writeByte(yes)
            message:writeByte(0) -- he did it himself
        end)
    end
end

function TeamInvitation:Draw()
    local prompt = prompts[1]
    local isApplicant = prompt and prompt.m_actorID ~= 0
    self:Write("title/Label", Text(isApplicant and 630701 or 630700))
    self:Write("Words", prompt and Text(isApplicant and 630703 or 630702, prompt.m_name, prompt.m_level) or "")
end

function TeamInvitation:Init()
    self:Write("Accept/Label", Text(630704))
    self:Write("Refuse/Label", Text(630705))
    local function onClick(button, act)
        self:OnClick(button, function()
            act()
            if #prompts > 0 and button ~= "close-btn" then return self:Draw() end
            SendEvent(EEvent.UI_Hide, window)
            if #prompts == 0 then SendEvent(EEvent.TeamTip, false) end
        end)
    end
    onClick("Accept", function() answer(true) end)
    onClick("Refuse", function() answer(false) end)
    onClick("close-btn", function() end) -- the sign still waits
end

function TeamInvitation:Show() self:Draw() end
