UIManager.Box("YuanbaoOffer", 5488)

local vip, chargePage = 5083, 0

function YuanbaoOffer:Init()
    self:Write("title/Label", Text(626710))
    self:Write("Text", Text(626711))
    self:Write("cancelbtn/Label", Text(626713))
    self:Write("confirmbtn/Label", Text(626712))
    local function onClick(name, act)
        self:OnClick(name, function()
            SendEvent(EEvent.UI_Hide, 5488)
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
