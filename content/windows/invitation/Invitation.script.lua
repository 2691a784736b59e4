-- Somebody offers a trade. Whatever closes the box without a yes is a no.
local window = 5117
UIManager.Window("Invitation", window, EUIAnchor.eCenter)

local text = Things.Text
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

XEventManager.Sp():AddHandler(function(_, arguments)
    answer(false) -- to whoever asked before
    prompt = arguments[0]
    local open = UIManager:FindUI(window)
    if open then open:Draw() end
end, { EEvent.CenterMsg })
-- He leaves the game, and answers nobody any more.
XEventManager.Sp():AddHandler(function() prompt = nil end, { EEvent.LuaDataClean })

function Invitation:Write(path, what) self.transform:Find("panel/" .. path):GetComponent("Label").text = what end

function Invitation:Draw() self:Write("Words", prompt and text(words, prompt.m_name) or "") end

function Invitation:Init()
    self:Write("title/Label", text(title))
    self:Write("Accept/Label", text(accept))
    self:Write("Refuse/Label", text(refuse))
    local function onClick(button, accepts)
        TouchListener.Of(self.transform:Find("panel/" .. button)).onClick:Add(function()
            answer(accepts)
            XEventManager.Sp():SendEvent(EEvent.UI_Hide, { window })
        end)
    end
    onClick("Accept", true)
    onClick("Refuse", false)
    onClick("close-btn", false)
end

function Invitation:Show() self:Draw() end
function Invitation:Hide() answer(false) end
Invitation.OnDestroy = Invitation.Hide
