UIManager.Window("VipParts", 62960, EUIAnchor.eWindows)

local texts = { buy = 918 }

-- Opens the VIP window, and calls it with that once it is there.
function VipParts:InVipWindow(act)
    SendEvent(EEvent.UI_Show, EUIPanel.eVipUI)
    local function go()
        local window = XUIManager.Sp():GetUIControl(EUIPanel.eVipUI):LogicUI()
        if window then act(window) else self.this:NewInvoke(go, 0.1) end
    end
    go()
end

-- The page hides its own buttons.
local function showCards(window)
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
    self:Write("Activities", table.concat(lines, "\n"))
end

function VipParts:Init()
    self:OnClick("Close", function() SendEvent(EEvent.UI_Destory, VipParts.number) end)
    self:OnClick("Try/Cards", function() self:InVipWindow(showCards) end)

    self:Write("BuyPanel/get-btn/Label", Text(texts.buy))
    self.question = VipBuyPanel()
    self.question:OnCreate(self:Find("BuyPanel"))
    for _, card in ipairs { 1, 3 } do
        self:OnClick("Try/Buy" .. card, function() self.question:SetShowInfo(card) end)
    end

    for kind = 1, 3 do
        self:OnClick("Try/Invest" .. kind, function()
            self:InVipWindow(function(window) window:GetInvestPage(kind):SetShow(true) end)
        end)
    end
end
