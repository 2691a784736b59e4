-- What the player lacks, and how he gets it, where the mall is one of the ways. The client knows them.
UIManager.Box("GetWay", EUIPanel.eNewGetWayUI)

local function hide() SendEvent(EEvent.UI_Hide, GetWay.number) end

function GetWay:Init()
    self:Find("Item"):AddComponent("XActionIcon"):BindParts()
    self:OnClick("close-btn", hide)
end

function GetWay:Show(itemId)
    local row = Rows("XCfgItem"):LuaGetConfig(itemId or 0)
    if not row then return end -- the workbench opens it for nothing
    self:Find("Item"):GetComponent("XActionIcon"):SetSpriteByID(itemId)
    self:Write("title/Label", row.Name)
    self:Write("Words", row.EffectText)
    local guide, ways = XGuideRechargeManager.Sp(), {}
    for i = 0, #guide.myGuideWayList - 1 do
        local way = guide.myGuideWayList[i]
        ways[i + 1] = { function(button) guide:OnToGuide(button) end, way.description, way.spriteName }
    end
    Ways.Draw(self, ways, hide)
end
