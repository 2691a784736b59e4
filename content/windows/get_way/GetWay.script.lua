-- What the player lacks, and how he gets it, where the mall is one of the ways. The client knows them.
local window = 5450
UIManager.Window("GetWay", window, EUIAnchor.eCenter)

local function hide() XEventManager.Sp():SendEvent(EEvent.UI_Hide, { window }) end

function GetWay:Init()
    self.panel = self.transform:Find("panel")
    self.panel:Find("Item"):AddComponent("XActionIcon"):BindParts()
    TouchListener.Of(self.panel:Find("close-btn")).onClick:Add(hide)
end

function GetWay:Show(itemId)
    local row = XDBConfigManager.Sp():GetConfigManager("XCfgItem"):LuaGetConfig(itemId or 0)
    if not row then return end -- the workbench opens it for nothing
    self.panel:Find("Item"):GetComponent("XActionIcon"):SetSpriteByID(itemId)
    self.panel:Find("title/Label"):GetComponent("Label").text = row.Name
    self.panel:Find("Words"):GetComponent("Label").text = row.EffectText
    local guide, ways = XGuideRechargeManager.Sp(), {}
    for i = 0, #guide.myGuideWayList - 1 do
        local way = guide.myGuideWayList[i]
        ways[i + 1] = { function(button) guide:OnToGuide(button) end, way.description, way.spriteName }
    end
    Ways.Draw(self.panel:Find("Ways"), ways, hide)
end
