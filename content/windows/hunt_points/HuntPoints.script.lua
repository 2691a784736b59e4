UIManager.Window("HuntPoints", 62600, EUIAnchor.eWindows)

function HuntPoints:Init()
    self.list = ShopItemList()
    self.list:OnCreate(self:Find("List"))
    self.list.m_pageLabel = self:Find("Page"):GetComponent("Label")
    for kind = 1, 3 do self:OnClick("Kinds/" .. kind, function() self.list:ReSetItemList(kind) end) end
    self:OnClick("Before", function() self.list:OnClickLeftBtn() end)
    self:OnClick("After", function() self.list:OnClickRightBtn() end)
    self:OnClick("Close", function() SendEvent(EEvent.UI_Destory, HuntPoints.number) end)
end

function HuntPoints:Show()
    XTreasureManager.Sp():InitialCfg()
    self.list:ReSetItemList(1)
end
