-- Somebody offers a trade. Whatever closes the box without a yes is a no.
UIManager.Box("Invitation", EUIPanel.eCenterMsgTipUI)

local texts = { title = 624000, words = 624001, accept = 624002, refuse = 624003 }
local prompt -- comes before the window is there

local function answer(accepts)
    if not prompt then return end
    Request("CDealSystemcReplyDeal", { handle = prompt.m_handle, boAccept = accepts })
    local players = XPlayerListManager.Sp()
    if players.DealInviterName == prompt.m_name then players.DealInviterName = "" end -- he can be asked in turn
    prompt = nil
end

HearEvents({ EEvent.CenterMsg }, function(_, arguments)
    answer(false) -- to whoever asked before
    prompt = arguments[0]
    local open = UIManager:FindUI(Invitation.number)
    if open then open:Draw() end
end)
-- He leaves the game, and answers nobody any more.
HearEvents({ EEvent.LuaDataClean }, function() prompt = nil end)

function Invitation:Draw() self:Write("Words", prompt and Text(texts.words, prompt.m_name) or "") end

function Invitation:Init()
    self:Write("title/Label", Text(texts.title))
    self:Write("Accept/Label", Text(texts.accept))
    self:Write("Refuse/Label", Text(texts.refuse))
    local function onClick(button, accepts)
        self:OnClick(button, function()
            answer(accepts)
            SendEvent(EEvent.UI_Hide, Invitation.number)
        end)
    end
    onClick("Accept", true)
    onClick("Refuse", false)
    onClick("close-btn", false)
end

function Invitation:Show() self:Draw() end
function Invitation:Hide() answer(false) end
Invitation.OnDestroy = Invitation.Hide
