-- Shows what the client tells every second. Once it has nothing more to tell, this is over.
local number = 62802
UIManager.Window("ActorState", number, EUIAnchor.eLeft, UI_MODE.UI_MODE_NOMAL_MAINUI)

local events = XEventManager.Sp()
local function send(event, ...) events:SendEvent(event, { ... }) end

local told, window -- { what ends it, title, body, word on the button }; the window while it is seen
events:AddHandler(function(_, arguments)
    told = { arguments[0], arguments[1], arguments[2], arguments[3] }
    if window then window:Draw() else send(EEvent.UI_Show, number) end
end, { EEvent.ActorState })
-- No window opens while a place loads. Who still worships there is told at once.
events:AddHandler(function()
    if not window then send(EEvent.ActorState_ActPerSecond) end
end, { EEvent.Scene_LoadDone })

function ActorState:Draw()
    self:Write("Title", told[2])
    self:Write("Body", told[3])
    self:Write("End/Label", told[4])
end

function ActorState:Tick()
    told = nil
    send(EEvent.ActorState_ActPerSecond)
    if not told then send(EEvent.UI_Hide, number) end
end

function ActorState:Init()
    self.tick = function() self:Tick() end
    self.transform:Find("End"):GetComponent("Button").onClick:Add(function() if told then told[1](nil) end end)
end

function ActorState:Show()
    window = self
    if told then self:Draw() end
    self.this:NewCancelInvoke(self.tick)
    self.this:NewInvokeRepeating(self.tick, 1, 1)
    send(EEvent.GoldActivityPanelState, true)
end

function ActorState:Hide()
    window = nil
    self.this:NewCancelInvoke(self.tick)
    send(EEvent.GoldActivityPanelState, false)
end
ActorState.OnDestroy = function() window = nil end
