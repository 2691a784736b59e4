-- The template lists what can be opened here.
UIManager.Window("Functions", 5245, EUIAnchor.eBottom_Right, UI_MODE.UI_MODE_STATIC_NORMAL, UI_MODE.UI_MODE_NOMAL_MAINUI)

local redDot = 3 -- shines while there is a reason to look into one of them

local function send(event, ...) XEventManager.Sp():SendEvent(event, { ... }) end

-- The skills make room.
function Functions:Unfold(isOpen)
    if isOpen == self.isOpen then return end
    self.isOpen = isOpen
    self.transform:Find("List").active = isOpen
    self.transform:Find("Menu/Icon"):GetComponent("Sprite").picture = isOpen and "close" or "list"
    send(EEvent.SkillPanelisShow, not isOpen)
end

-- Their dots belong to the activities; the list of gifts tells when one waits.
function Functions:ShowGifts()
    local isWaiting = #GetrewardUIManager.waiting > 0
    self.transform:Find("List/Buttons/62360/flag").active = isWaiting
    self.transform:Find("Menu/gifts").active = isWaiting
end

function Functions:Init()
    self.isOpen = false
    self.transform:Find("Menu/flag").active = false
    self.bindDot = function() XIconTipManager.Sp():Add(redDot, self.transform:Find("Menu/flag")) end
    TouchListener.Of(self.transform:Find("Menu")).onClick:Add(function() self:Unfold(not self.isOpen) end)
    XEventManager.Sp():AddHandler(self.bindDot, { EEvent.IconTip_Init }) -- all dots are new with each character
    self.bindDot()
    self:ShowGifts()
    local buttons = self.transform:Find("List/Buttons")
    for i = 0, buttons.childCount - 1 do
        local button = buttons:Child(i)
        local word = button:Find("Label"):GetComponent("Label")
        word.text = XStringManager.Sp():GetString(tonumber(word.text))
        TouchListener.Of(button).onClick:Add(function()
            self:Unfold(false)
            send(EEvent.UI_Show, tonumber(button.name))
        end)
    end
end

function Functions:OnDestroy()
    XEventManager.Sp():DelHandler(self.bindDot, EEvent.IconTip_Init)
    if self.isOpen then send(EEvent.SkillPanelisShow, true) end
end
