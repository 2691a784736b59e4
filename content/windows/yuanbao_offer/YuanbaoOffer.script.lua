UIManager.Window("YuanbaoOffer", 5488, EUIAnchor.eCenter)

local vip, chargePage = 5083, 0

local function send(event, ...) XEventManager.Sp():SendEvent(event, { ... }) end

function YuanbaoOffer:Init()
    local panel = self.transform:Find("panel")
    local function write(path, text) panel:Find(path):GetComponent("Label").text = Things.Text(text) end
    write("title/Label", 626710)
    write("Text", 626711)
    write("cancelbtn/Label", 626713)
    write("confirmbtn/Label", 626712)
    local function onClick(name, act)
        TouchListener.Of(panel:Find(name)).onClick:Add(function()
            send(EEvent.UI_Hide, 5488)
            if act then act() end
        end)
    end
    onClick "close-btn"
    onClick "cancelbtn"
    if not XUIManager.Sp():GetUIControl(vip) then -- there is nowhere to get any
        panel:Find("confirmbtn").active = false
        panel:Find("cancelbtn").position = Vector3(0, -120, 0)
    end
    onClick("confirmbtn", function()
        send(EEvent.UI_Show, vip)
        send(EEvent.VipCharge, chargePage)
    end)
end
