-- Somebody wants to be in one team with the player. For a while, a sign in the status bar waits for his answer.
local window = 5316
UIManager.Box("TeamInvitation", window)

local answerApplicant, answerInvitation = 10, 11 -- messages

local patience = 60 -- seconds
local prompts = {}  -- the oldest first

local function answer(place, accepts)
    local prompt = table.remove(prompts, place)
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

local function show()
    local open = UIManager:FindUI(window)
    if #prompts == 0 then
        SendEvent(EEvent.UI_Hide, window)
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
    self:Write("title/Label", Text(isApplicant and 630701 or 630700))
    self:Write("Words", prompt and Text(isApplicant and 630703 or 630702, prompt.m_name, prompt.m_level) or "")
end

function TeamInvitation:Init()
    self:Write("Accept/Label", Text(630704))
    self:Write("Refuse/Label", Text(630705))
    for button, accepts in pairs({ Accept = true, Refuse = false }) do
        self:OnClick(button, function()
            answer(1, accepts)
            show()
        end)
    end
    self:OnClick("close-btn", function() SendEvent(EEvent.UI_Hide, window) end) -- the sign still waits
end

function TeamInvitation:Show() self:Draw() end
