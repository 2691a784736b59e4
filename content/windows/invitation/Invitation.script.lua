-- Somebody offers a trade. Whatever closes the box without a yes is a no.
local window = 5117
UIManager.Box("Invitation", window)

local deals, reply = 13, 2
local title, words, accept, refuse = 624000, 624001, 624002, 624003

local prompt -- comes before the window is there

local function answer(accepts)
    if not prompt then return end
    local request = LuaCommNetWriter(deals, reply)
    request:writeLuaUint64(prompt.m_handle)
    request:writeBool(accepts)
    request:send()
    local players = XPlayerListManager.Sp()
    if players.DealInviterName == prompt.m_name then players.DealInviterName = "" end -- he can be asked in turn
    prompt = nil
end

HearEvents({ EEvent.CenterMsg }, function(_, arguments)
    answer(false) -- to whoever asked before
    prompt = arguments[0]
    local open = UIManager:FindUI(window)
    if open then open:Draw() end
end)
-- He leaves the game, and answers nobody any more.
HearEvents({ EEvent.LuaDataClean }, function() prompt = nil end)

function Invitation:Draw() self:Write("Words", prompt and Text(words, prompt.m_name) or "") end

function Invitation:Init()
    self:Write("title/Label", Text(title))
    self:Write("Accept/Label", Text(accept))
    self:Write("Refuse/Label", Text(refuse))
    local function onClick(button, accepts)
        self:OnClick(button, function()
            answer(accepts)
            SendEvent(EEvent.UI_Hide, window)
        end)
    end
    onClick("Accept", true)
    onClick("Refuse", false)
    onClick("close-btn", false)
end

function Invitation:Show() self:Draw() end
function Invitation:Hide() answer(false) end
Invitation.OnDestroy = Invitation.Hide
