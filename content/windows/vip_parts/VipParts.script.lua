UIManager.Window("VipParts", 62960, EUIAnchor.eWindows)

local vipWindow = 5083
local function send(event, number) XEventManager.Sp():SendEvent(event, { number }) end

-- Once the window is there. The page hides its own buttons.
function VipParts:ShowCards()
    local window = XUIManager.Sp():GetUIControl(vipWindow):LogicUI()
    if not window then return self.this:NewInvoke(function() self:ShowCards() end, 0.1) end
    window:Levels():SetVipCardActive(true)
    local page = window.object:Find("RootWin/vip-bg/vipCard")
    for _, button in ipairs { "btn-bg", "get-btn" } do page:Find(button).active = true end
end

local activities = { "All of them", "Buying together", "What one has paid", "What one has spent" }

function VipParts:Show()
    local manager, lines = XChargeActivityManager.Sp(), {}
    for i, name in ipairs(activities) do
        local from, to = manager:GetOpenTime(i - 1), manager:GetCloseTime(i - 1)
        local time = from == "" and "unknown to the server" or from .. " to " .. to
        lines[i] = name .. ": " .. (manager:IsChargeActivityOpen(i - 1) and time or "closed, " .. time)
    end
    self.transform:Find("Activities"):GetComponent("Label").text = table.concat(lines, "\n")
end

function VipParts:Init()
    local function tapped(path, act) TouchListener.Of(self.transform:Find(path)).onClick:Add(act) end

    tapped("Close", function() send(EEvent.UI_Destory, 62960) end)
    tapped("Try/Cards", function()
        send(EEvent.UI_Show, vipWindow)
        self:ShowCards()
    end)

    self.transform:Find("BuyPanel/get-btn/Label"):GetComponent("Label").text = Things.Text(918)
    self.question = VipBuyPanel()
    self.question:OnCreate(self.transform:Find("BuyPanel"))
    for _, card in ipairs { 1, 3 } do
        tapped("Try/Buy" .. card, function() self.question:SetShowInfo(card) end)
    end

    for kind = 1, 3 do
        local page = InvestPage()
        page.InvestType = kind
        tapped("Try/Invest" .. kind, function() page:SetShow(true) end)
    end
end
