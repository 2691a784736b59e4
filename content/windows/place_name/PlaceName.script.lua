-- The name of the place where the player has just arrived.
UIManager.Window("PlaceName", 64010, EUIAnchor.eTop, UI_MODE.UI_MODE_NOMAL_MAINUI)

local place
HearEvents({ EEvent.Scene_LoadDone }, function(_, arguments)
    local row = Rows("SceneConfig"):LuaGetConfig(arguments[0])
    if not row or place == arguments[0] then return end -- back over another line
    place = arguments[0]
    SendEvent(EEvent.UI_Show, PlaceName.number)
end)
HearEvents({ EEvent.LuaDataClean }, function() place = nil end)

function PlaceName:Init()
    self.tweens = { self:Find("Name"):GetComponent("AlphaTween"), self:Find("Line"):GetComponent("AlphaTween") }
    self.tweens[1].onFinished:Add(function() SendEvent(EEvent.UI_Hide, PlaceName.number) end)
end

function PlaceName:Show()
    local row = place and Rows("SceneConfig"):LuaGetConfig(place)
    self:Write("Name", row and row.ScenceName or "")
    for _, tween in ipairs(self.tweens) do
        tween:Restart()
        tween:Reset()
    end
end
