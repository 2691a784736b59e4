UIManager.Window("Auction", 63071, EUIAnchor.eCenter)

local bag, cells = 0, 20

function Auction:FillBag()
    local place, icon = -1
    for i = 1, cells do
        local item
        repeat
            place = place + 1
            item = Things.Own():GetItem(bag, place)
        until item or place >= 100
        icon = self:Find("Bag/" .. i):AddComponent("XActionIcon")
        icon:BindParts()
        self.cells[i] = XBagActionIcon()
        if item then self.cells[i]:SetLogicDataAndIcon(icon, ActionIcon_Type.ActionIcon_Bag, place, item.wItemId, item.btCount) end
    end
end

-- What the player has carried onto the slot.
function Auction:Offer(place)
    local item = Things.Own():GetItem(bag, place)
    if not item then return end
    self.offer:GetActionIcon():SetSpriteByXUserItem(item, bag, false, false)
    self:Write("Name", Things.Name(item))
    self:Write("Kind", Things.Kind(item))
end

function Auction:Init()
    self.cells = {}
    self:FillBag()
    local icon = self:Find("Slot"):AddComponent("XActionIcon")
    icon:BindParts()
    self.offer = XAuctionSellIcon()
    self.offer:SetUIIcon(icon)
    self.offer:SetLogicData(ActionIcon_Type.ActionIcon_Auction, 0)
    self:Hear({ EEvent.auction_DragPublish }, function(_, arguments) self:Offer(arguments[2]) end)
    self:OnClick("close-btn", function() SendEvent(EEvent.UI_Destory, Auction.number) end)
end
