UIManager.Window("Setting", 5259, EUIAnchor.eTop_Right)

local ways = {
    Character = { text = 614011, go = function(world) world:ReStartRole() end },
    Server = { text = 614012, go = function(world) world:ReturnSelServer() end },
    Account = {
        text = 614013,
        go = function(world)
            world:OnRequestSwitchAccount()
            PlatformSDKInterface.Instance():ClearLastTypeData()
        end,
    },
    Quit = { text = 614014, go = function(world) world:ExitGame() end },
    Workbench = { text = 614015, go = function() XEventManager.Sp():SendEvent(EEvent.UI_Show, { 61100 }) end },
}

local function close() XEventManager.Sp():SendEvent(EEvent.UI_Hide, { 5259 }) end

function Setting:Init()
    for name, way in pairs(ways) do
        local button = self.transform:Find(name)
        button:Find("Label"):GetComponent("Label").text = XStringManager.Sp():GetString(way.text)
        TouchListener.Of(button).onClick:Add(function()
            close()
            way.go(XLogicWorld.Sp())
        end)
    end
    TouchListener.Of(self.transform:Find("Outside")).onClick:Add(close)
end
