-- Opens what the buttons stand for, and has them shine while there is a reason to look into it.
UIManager.Window("ActivityUI", EUIPanel.eActivityUI, EUIAnchor.eTop_Right)

local gifts, festival = 62360, 62880 -- windows

local function shines(dot)
    local tip = XIconTipManager.Sp():GetIconTipByInt(dot)
    return tip ~= nil and tip:GetRef() > 0
end

-- By the window that a button opens.
local reasons = {
    [EUIPanel.eTreasureUI] = function()
        local hunt = XTreasureManager.Sp()
        local hasNewFinds = hunt:HasSomeItemInTreasureBag() and not hunt.hasShowTips
        return hasNewFinds or hunt:GetHuntMapCount() > 0 or hunt.FreeTime > 0
    end,
    [gifts] = function() return GetrewardUIManager.HasAny() end,
    [festival] = function() return shines(tagIconTip.enSpring) end,
}
-- After these, there may be others.
local changes = {
    EEvent.IconTip_Init, EEvent.SendIconTipState, EEvent.TreasureBank_Change, EEvent.ShowHuntMapTip,
    EEvent.Achieve_One_Finish, EEvent.Achieve_Reward_Get,
}
-- Those that come and go, and when they are there. The others close up.
local seasons = {
    [festival] = function() return XSpringActivity.IsOpen() end,
}

function ActivityUI:Fold(isFolded)
    self.isFolded = isFolded
    self.arrow:Find("btnlist").active = not isFolded
    self.arrow:Find("Icon"):GetComponent("Sprite").picture = isFolded and "arrow_left" or "arrow_right"
    self:ShowReasons()
end

function ActivityUI:ShowReasons()
    local isAny = false
    for window, button in pairs(self.buttons) do
        if reasons[window] then
            local isShining = XGuideManager.Sp():IsBtnOpen(window) and reasons[window]()
            button:Find("flag").active = isShining
            isAny = isAny or isShining
        end
    end
    self.arrow:Find("flag").active = isAny and self.isFolded
end

function ActivityUI:Arrange()
    local shown = 0
    for _, window in ipairs(self.order) do
        local button = self.buttons[window]
        button.active = not seasons[window] or seasons[window]()
        Tutorial.Mark(button, window)
        if button.active then
            shown = shown + 1
            button.position = self.places[shown]
        end
    end
end

function ActivityUI:Init()
    self.buttons, self.order, self.places = {}, {}, {}
    self.arrow = self:Find("activity/arrow")
    local detail = self.arrow:Find("btnlist/detail")
    for i = 0, detail.childCount - 1 do
        local button = detail:Child(i)
        local window = tonumber(button:Child(button.childCount - 1).name)
        self.buttons[window], self.order[i + 1], self.places[i + 1] = button, window, button.position
        self:OnClick(button, function() Tutorial.Open(window) end)
    end
    self:OnClick(self.arrow, function() self:Fold(not self.isFolded) end)
    self:Hear(changes, function() self:ShowReasons() end)
    self:Hear({ EEvent.RefreshSpringTime, EEvent.BtnListRefresh }, function() self:Show() end)
    self:Fold(false)
end

function ActivityUI:Show()
    self:Arrange()
    self:ShowReasons()
end
