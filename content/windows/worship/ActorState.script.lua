-- Shows what the client tells every second. Once it has nothing more to tell, this is over.
UIManager.Window("ActorState", 62802, EUIAnchor.eLeft, UI_MODE.UI_MODE_NOMAL_MAINUI)

local told, window -- { what ends it, title, body, word on the button }; the window while it is seen

local isAsking = false
local function ask()
    told = nil
    SendEvent(EEvent.ActorState_ActPerSecond)
    isAsking = told ~= nil
    if isAsking then XTimerManager.Sp():AddTimer(1, 0, ask) else SendEvent(EEvent.UI_Hide, ActorState.number) end
end

HearEvents({ EEvent.ActorState }, function(_, arguments)
    told = { arguments[0], arguments[1], arguments[2], arguments[3] }
    -- A load, his death or an announcement hides it with all windows.
    if window then
        window:Draw()
    elseif XUIManager.Sp().IsMainUIShow then
        SendEvent(EEvent.UI_Show, ActorState.number)
    end
    if isAsking then return end
    isAsking = true
    XTimerManager.Sp():AddTimer(1, 0, ask)
end)

function ActorState:Draw()
    self:Write("Title", told[2])
    self:Write("Body", told[3])
    self:Write("End/Label", told[4])
end

function ActorState:Init()
    UIManager.StandBelowTabs(self, ActorState.number)
    self:OnClick("End", function() if told then told[1](nil) end end)
end

function ActorState:Show()
    window = self
    if told then self:Draw() end
    SendEvent(EEvent.GoldActivityPanelState, true)
end

function ActorState:Hide()
    window = nil
    SendEvent(EEvent.GoldActivityPanelState, false)
end
ActorState.OnDestroy = function() window = nil end
