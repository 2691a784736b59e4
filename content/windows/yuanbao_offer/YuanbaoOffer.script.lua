UIManager.Box("YuanbaoOffer", EUIPanel.SmallInvestPanel)

local texts = { title = 626710, words = 626711, get = 626712, notNow = 626713 }
local vip, chargePage = EUIPanel.eVipUI, 0

function YuanbaoOffer:Init()
    self:Write("title/Label", Text(texts.title))
    self:Write("Text", Text(texts.words))
    self:Write("cancelbtn/Label", Text(texts.notNow))
    self:Write("confirmbtn/Label", Text(texts.get))
    local function onClick(name, act)
        self:OnClick(name, function()
            SendEvent(EEvent.UI_Hide, YuanbaoOffer.number)
            if act then act() end
        end)
    end
    onClick "close-btn"
    onClick "cancelbtn"
    if not XUIManager.Sp():GetUIControl(vip) then -- there is nowhere to get any
        self:Find("confirmbtn").active = false
        self:Find("cancelbtn").position = Vector3(0, -120, 0)
    end
    onClick("confirmbtn", function()
        SendEvent(EEvent.UI_Show, vip)
        SendEvent(EEvent.VipCharge, chargePage)
    end)
end
