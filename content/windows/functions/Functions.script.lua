-- The template lists what can be opened here.
UIManager.Window("Functions", EUIPanel.eFunctionUI, EUIAnchor.eBottom_Right, UI_MODE.UI_MODE_STATIC_NORMAL,
    UI_MODE.UI_MODE_NOMAL_MAINUI)

local function anyOf(...)
    local dots = { ... }
    return function()
        for _, dot in ipairs(dots) do
            local tip = XIconTipManager.Sp():GetIconTipByInt(dot)
            if tip and tip:GetRef() > 0 then return true end
        end
        return false
    end
end

local skills = 61720 -- a window

-- Why a window's button has a red dot of its own.
local reasons = {
    [skills] = function() return Skills.CanRaise() end,
    [EUIPanel.eStrengthenWindowUI] = anyOf(tagIconTip.enStrengthen),
    [EUIPanel.eGuildUI] = anyOf(tagIconTip.enGuild),
    [EUIPanel.eVipUI] = function() return XAchieveManager.Sp():HasVipAchieveAwardGet() end,
    -- The bag has a button itself.
    [EUIPanel.eRolePropUI] =
        anyOf(tagIconTip.enRoleProp, tagIconTip.enRoleTouxian, tagIconTip.enRoleFasion, tagIconTip.enRoleTitle),
}

-- After these, there may be others.
local changes = {
    EEvent.IconTip_Init, EEvent.SendIconTipState, EEvent.Achieve_One_Finish, EEvent.Achieve_Reward_Get,
    EEvent.Activity_StatusChange_Event, EEvent.Main_PropLevel, EEvent.Main_PropMoney, EEvent.Skill_Level, EEvent.Skill_Open,
    EEvent.Reset_Skill,
}

-- The skills make room.
function Functions:Unfold(isOpen)
    if isOpen == self.isOpen then return end
    self.isOpen = isOpen
    self:MarkClosed()
    self:Find("List").active = isOpen
    self:Find("Menu/Icon"):GetComponent("Sprite").picture = isOpen and "close" or "list"
    SendEvent(EEvent.SkillPanelisShow, not isOpen)
end

function Functions:OnBackKey()
    local wasOpen = self.isOpen
    self:Unfold(false)
    return wasOpen
end

function Functions:MarkClosed()
    local buttons = self:Find("List/Buttons")
    for i = 0, buttons.childCount - 1 do Tutorial.Mark(buttons:Child(i), tonumber(buttons:Child(i).name)) end
end

function Functions:ShowReasons()
    local isAny = false
    for window, hasReason in pairs(reasons) do
        local isShining = hasReason()
        self:Find("List/Buttons/" .. window .. "/flag").active = isShining
        isAny = isAny or isShining
    end
    self:Find("Menu/more").active = isAny
end

function Functions:Init()
    self.isOpen = false
    self:Find("Menu/flag").active = false
    -- Shines while there is a reason to look into one of them.
    local function bindDot() XIconTipManager.Sp():Add(tagIconTip.enSys, self:Find("Menu/flag")) end
    self:OnClick("Menu", function() self:Unfold(not self.isOpen) end)
    self:Hear({ EEvent.IconTip_Init }, bindDot) -- all dots are new with each character
    bindDot()
    self:Hear(changes, function() self:ShowReasons() end)
    self:ShowReasons()
    self:Hear({ EEvent.BtnListRefresh }, function() self:MarkClosed() end)
    local buttons = self:Find("List/Buttons")
    for i = 0, buttons.childCount - 1 do
        local button = buttons:Child(i)
        local word = button:Find("Label"):GetComponent("Label")
        word.text = Text(tonumber(word.text))
        self:OnClick(button, function()
            self:Unfold(false)
            Tutorial.Open(tonumber(button.name))
        end)
    end
end

function Functions:OnDestroy()
    if self.isOpen then SendEvent(EEvent.SkillPanelisShow, true) end
end
