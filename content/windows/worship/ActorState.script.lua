-- Shows what the client tells every second. Once it has nothing more to tell, this is over.
local number = 62802
UIManager.Window("ActorState", number, EUIAnchor.eLeft, UI_MODE.UI_MODE_NOMAL_MAINUI)

local told, window -- { what ends it, title, body, word on the button }; the window while it is seen
HearEvents({ EEvent.ActorState }, function(_, arguments)
    told = { arguments[0], arguments[1], arguments[2], arguments[3] }
    if window then window:Draw() else SendEvent(EEvent.UI_Show, number) end
end)
-- No window opens while a place loads. Who still worships there is told at once.
HearEvents({ EEvent.Scene_LoadDone }, function()
    if not window then SendEvent(EEvent.ActorState_ActPerSecond) end
end)

function ActorState:Draw()
    self:Write("Title", told[2])
    self:Write("Body", told[3])
    self:Write("End/Label", told[4])
end

function ActorState:Tick()
    told = nil
    SendEvent(EEvent.ActorState_ActPerSecond)
    if not told then SendEvent(EEvent.UI_Hide, number) end
end

function ActorState:Init()
    UIManager.StandBelowTabs(self, number)
    self.tick = function() self:Tick() end
    self:OnClick("End", function() if told then told[1](nil) end end)
end

function ActorState:Show()
    window = self
    if told then self:Draw() end
    self.this:NewCancelInvoke(self.tick)
    self.this:NewInvokeRepeating(self.tick, 1, 1)
    SendEvent(EEvent.GoldActivityPanelState, true)
end

function ActorState:Hide()
    window = nil
    self.this:NewCancelInvoke(self.tick)
    SendEvent(EEvent.GoldActivityPanelState, false)
end
ActorState.OnDestroy = function() window = nil end
