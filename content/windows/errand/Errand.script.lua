UIManager.Window("Errand", 61701, EUIAnchor.eLeft, UI_MODE.UI_MODE_STATIC_NORMAL, UI_MODE.UI_MODE_NOMAL_MAINUI)

local errand = QuestManager.errand
local changes = {
    EEvent.Bag_CountChange, EEvent.Bag_DataInit, EEvent.NpcQuestStateChange, EEvent.GoldActivityPanelState,
}

function Errand:Write(part, text) self.transform:Find(part):GetComponent("Label").text = text end

-- What the place has to tell, and what the player does there.
local function isCovered()
    for _, window in ipairs { 5172, 62802, 62860 } do
        if XUIManager.Sp():IsShow(window) then return true end
    end
    return false
end

function Errand:Draw()
    for _, part in ipairs { "Back", "Name", "State", "ToHerbs", "ToIlse" } do
        self.transform:Find(part).active = errand.IsOpen() and not isCovered()
    end
    self:Write("State", errand.State())
end

function Errand:Init()
    self:Write("Name", errand.Name())
    local ways = { ToHerbs = { 617012, errand.GoToHerbs }, ToIlse = { 617013, errand.GoToIlse } }
    for name, way in pairs(ways) do
        self:Write(name .. "/Label", XStringManager.Sp():GetString(way[1]))
        self.transform:Find(name):GetComponent("Button").onClick:Add(way[2])
    end
    self.redraw = function() self:Draw() end
    XEventManager.Sp():AddHandler(self.redraw, changes)
end

function Errand:Show() self:Draw() end

function Errand:OnDestroy()
    for _, event in ipairs(changes) do
        XEventManager.Sp():DelHandler(self.redraw, event)
    end
end
