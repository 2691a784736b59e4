-- The template lists what can be opened here.
UIManager.Window("Functions", 5245, EUIAnchor.eBottom_Right, UI_MODE.UI_MODE_STATIC_NORMAL, UI_MODE.UI_MODE_NOMAL_MAINUI)

local redDot = 3 -- shines while there is a reason to look into one of them
local ownDots = { [5028] = 18 } -- and those below it, on the buttons of their windows

local function shines(dot)
    local tip = XIconTipManager.Sp():GetIconTipByInt(dot)
    return tip and tip:GetRef() > 0
end

-- Why a window's button has a red dot of its own.
local reasons = {
    [5102] = function() return shines(67) or shines(69) or shines(70) or shines(71) end, -- the bag has a button itself
    [5135] = function() return shines(15) or shines(211) end,
    [62360] = function() return #GetrewardUIManager.waiting > 0 end,
}

local function send(event, ...) XEventManager.Sp():SendEvent(event, { ... }) end

-- The skills make room.
function Functions:Unfold(isOpen)
    if isOpen == self.isOpen then return end
    self.isOpen = isOpen
    self.transform:Find("List").active = isOpen
    self.transform:Find("Menu/Icon"):GetComponent("Sprite").picture = isOpen and "close" or "list"
    send(EEvent.SkillPanelisShow, not isOpen)
end

function Functions:ShowReasons()
    local isAny = false
    for window, hasReason in pairs(reasons) do
        local isShining = hasReason() == true
        self.transform:Find("List/Buttons/" .. window .. "/flag").active = isShining
        isAny = isAny or isShining
    end
    self.transform:Find("Menu/more").active = isAny
end

function Functions:Init()
    self.isOpen = false
    self.transform:Find("Menu/flag").active = false
    self.bindDot = function()
        XIconTipManager.Sp():Add(redDot, self.transform:Find("Menu/flag"))
        for window, dot in pairs(ownDots) do
            XIconTipManager.Sp():Add(dot, self.transform:Find("List/Buttons/" .. window .. "/flag"))
        end
    end
    for window in pairs(ownDots) do self.transform:Find("List/Buttons/" .. window .. "/flag").active = false end
    TouchListener.Of(self.transform:Find("Menu")).onClick:Add(function() self:Unfold(not self.isOpen) end)
    XEventManager.Sp():AddHandler(self.bindDot, { EEvent.IconTip_Init }) -- all dots are new with each character
    self.bindDot()
    self.showReasons = function() self:ShowReasons() end
    XEventManager.Sp():AddHandler(self.showReasons, { EEvent.IconTip_Init, EEvent.SendIconTipState })
    self.showReasons()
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
    XEventManager.Sp():DelHandler(self.showReasons, EEvent.IconTip_Init)
    XEventManager.Sp():DelHandler(self.showReasons, EEvent.SendIconTipState)
    if self.isOpen then send(EEvent.SkillPanelisShow, true) end
end
