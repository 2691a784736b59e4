UIManager.Box("Batch", EUIPanel.eBatchUseItem)

local texts = {
    gain = 620031, has = 620030, sellSome = 620033, useSome = 620032, sell = 13028, use = 3002, cancel = 5060,
}
local sells = EBatchItemType.Batch_SellItem
local byHand = 0

local pile -- what it is about: the event comes before the window or after it
HearEvents({ EEvent.Bag_BatchUseItem }, function(_, arguments)
    pile = { item = arguments[0], count = arguments[1], isSale = arguments[2] == sells }
    local window = UIManager:FindUI(Batch.number)
    if window then window:Show() end
end)

local function sell(item, count)
    Request("CBagSellItem", { oprType = byHand, data = { { itemGUID = item.LuaGUID, count = count } } })
end

local function close() SendEvent(EEvent.UI_Hide, Batch.number) end

function Batch:Choose(count)
    self.count = math.max(1, math.min(count, pile.count))
    self.slider.value = self.count / pile.count
    local price = pile.isSale and self.count * pile.item.CfgItem.Price
    self:Write("Worth", price and Text(texts.gain, UITools.GetCoinString(price)) or Text(texts.has, pile.count))
    self:Write("confirmbtn/Label", Text(pile.isSale and texts.sellSome or texts.useSome, self.count))
end

function Batch:Show()
    if not pile then return end
    self:Find("Item"):GetComponent("XActionIcon"):SetSpriteByXUserItem(pile.item, 7, false, false)
    self:Write("title/Label", Text(pile.isSale and texts.sell or texts.use))
    self:Write("Name", Things.Name(pile.item))
    self:Choose(pile.count)
end

function Batch:Init()
    self:Find("Item"):AddComponent("XActionIcon"):BindParts()
    self.slider = self:Find("Bar/Slider"):GetComponent("Slider")
    self:Write("cancelbtn/Label", Text(texts.cancel))
    self:OnClick("close-btn", close)
    self:OnClick("cancelbtn", close)
    self:OnClick("Fewer", function() self:Choose(self.count - 1) end)
    self:OnClick("More", function() self:Choose(self.count + 1) end)
    self.slider.onChange:Add(function(_, value)
        local count = math.max(1, math.floor(value * pile.count + 0.5))
        if count ~= self.count then self:Choose(count) end
    end)
    self:OnClick("confirmbtn", function()
        close()
        if pile.isSale then sell(pile.item, self.count) else ItemFunc.UseItem(pile.item, self.count) end
    end)
end
