UIManager.Window("HuntPoints", 62600, EUIAnchor.eWindows)

function HuntPoints:Init()
    local function onClick(path, act) self.transform:Find(path):GetComponent("Button").onClick:Add(act) end
    self.list = ShopItemList()
    self.list:OnCreate(self.transform:Find("List"))
    self.list.m_pageLabel = self.transform:Find("Page"):GetComponent("Label")
    for kind = 1, 3 do onClick("Kinds/" .. kind, function() self.list:ReSetItemList(kind) end) end
    onClick("Before", function() self.list:OnClickLeftBtn() end)
    onClick("After", function() self.list:OnClickRightBtn() end)
    onClick("Close", function() XEventManager.Sp():SendEvent(EEvent.UI_Destory, { 62600 }) end)
end

function HuntPoints:Show()
    XTreasureManager.Sp():InitialCfg()
    self.list:ReSetItemList(1)
end
