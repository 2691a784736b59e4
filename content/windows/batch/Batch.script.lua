UIManager.Window("Batch", 5321, EUIAnchor.eCenter)

local text = Things.Text
local sells = EBatchItemType.Batch_SellItem
local bagSystem, sellItem, byHand = 8, 29, 0

local pile -- what it is about: the event comes before the window or after it
XEventManager.Sp():AddHandler(function(_, arguments)
    pile = { item = arguments[0], count = arguments[1], isSale = arguments[2] == sells }
    local window = UIManager:FindUI(5321)
    if window then window:Show() end
end, { EEvent.Bag_BatchUseItem })

local function sell(item, count)
    local request = LuaCommNetWriter(bagSystem, sellItem)
    request:writeByte(byHand)
    request:writeByte(1) -- kind of things
    request:writeInt(count)
    request:writeLuaUint64(item.LuaGUID)
    request:send()
end

function Batch:Close() XEventManager.Sp():SendEvent(EEvent.UI_Hide, { 5321 }) end
function Batch:Write(path, words) self.panel:Find(path):GetComponent("Label").text = words end

function Batch:Choose(count)
    self.count = math.max(1, math.min(count, pile.count))
    self.slider.value = self.count / pile.count
    local price = pile.isSale and self.count * pile.item.CfgItem.Price
    self:Write("Worth", price and text(620031, price) or text(620030, pile.count))
    self:Write("confirmbtn/Label", text(pile.isSale and 620033 or 620032, self.count))
end

function Batch:Show()
    if not pile then return end
    self.panel:Find("Item"):GetComponent("XActionIcon"):SetSpriteByXUserItem(pile.item, 7, false, false)
    self:Write("title/Label", text(pile.isSale and 13028 or 3002))
    self:Write("Name", Things.Name(pile.item))
    self:Choose(pile.count)
end

function Batch:Init()
    self.panel = self.transform:Find("panel")
    self.panel:Find("Item"):AddComponent("XActionIcon"):BindParts()
    self.slider = self.panel:Find("Bar/Slider"):GetComponent("Slider")
    self:Write("cancelbtn/Label", text(5060))
    local function onClick(name, act) TouchListener.Of(self.panel:Find(name)).onClick:Add(act) end
    for _, name in ipairs { "close-btn", "cancelbtn" } do onClick(name, function() self:Close() end) end
    onClick("Fewer", function() self:Choose(self.count - 1) end)
    onClick("More", function() self:Choose(self.count + 1) end)
    self.slider.onChange:Add(function(_, value)
        local count = math.max(1, math.floor(value * pile.count + 0.5))
        if count ~= self.count then self:Choose(count) end
    end)
    onClick("confirmbtn", function()
        self:Close()
        if pile.isSale then sell(pile.item, self.count) else ItemFunc.UseItem(pile.item, self.count) end
    end)
end
