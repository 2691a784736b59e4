UIManager.Window("Sale", EUIPanel.eBagSellItemUI, EUIAnchor.eCenter)

local texts = {
    title = 13028, below10 = 620040, below20 = 620041, below30 = 620042, above = 620043, ores = 620044, coins = 620031,
    experience = 620049, choose = 620045, sell = 620033, nothing = 620046,
}
local bag, bagCells = 0, 100
local everyLevel = 1000
local kindsOfGain = { 2, 47, 5 } -- experience, points, coins, as XItemManager wants them
local changes = { EEvent.Bag_CountChange, EEvent.Bag_Update }

local function sellable()
    local list, own = {}, Things.Own()
    for place = 0, bagCells - 1 do
        local item = own:GetItem(bag, place)
        if item and (item:isEquipment() and not item:isDiamond() or item:isMine()) and item:CanSell() then list[#list + 1] = item end
    end
    return list
end

-- Each marks things, or takes the marks away again. Gear for which he has paid the forge is his to mark.
local function ofLevel(least, below)
    return function(isMarked)
        local marks = {}
        for _, item in ipairs(sellable()) do
            if item:IsWorked() then marks[item] = item.ReclaimFlag end
        end
        Things.Own():SetLevelRecalaimSele(least, below, isMarked)
        for item, mark in pairs(marks) do item.ReclaimFlag = mark end
    end
end
local quick = {
    { texts.below10, ofLevel(0, 10) }, { texts.below20, ofLevel(10, 20) }, { texts.below30, ofLevel(20, 30) },
    { texts.above, ofLevel(30, everyLevel) },
    { texts.ores, function(isMarked) Things.Own():SetMineRecalaimSele(isMarked) end },
}

function Sale:Cell(i)
    local cell = self.cells[i]
    if cell then return cell end
    cell = XUtil.Instantiate(self:Find("Cell"), self.transform:FindBelow("Grid"))
    cell.name = tostring(i)
    cell:AddComponent("XActionIcon"):BindParts()
    self:OnClick(cell, function()
        Things.Own():ChangeRecalaimSele(self.list[i].ItemIndex)
        self:Draw()
    end)
    self.cells[i] = cell
    return cell
end

function Sale:DrawGain()
    local count, gains = 0, {}
    for _, item in ipairs(self.list) do
        if item.ReclaimFlag then count = count + item.ItemCount end
    end
    local amounts = Things.Own():GetSelectRecalaimVaule(kindsOfGain)
    if amounts[2] > 0 then gains[#gains + 1] = Text(texts.coins, amounts[2]) end
    if amounts[0] > 0 then gains[#gains + 1] = Text(texts.experience, amounts[0]) end
    self:Write("Gain", count > 0 and table.concat(gains, "\n") or #self.list > 0 and Text(texts.choose) or "")
    self:Write("Sell/Label", Text(texts.sell, count))
    self:Find("Sell").active = count > 0
end

function Sale:Draw()
    self.list = sellable()
    for i, item in ipairs(self.list) do
        local cell = self:Cell(i)
        cell.active = true
        cell:GetComponent("XActionIcon"):SetSpriteByXUserItem(item, bag, false, false)
        cell:Find("Tick").active, cell:Find("Chosen").active = item.ReclaimFlag, item.ReclaimFlag
    end
    for i = #self.list + 1, #self.cells do self.cells[i].active = false end
    self.transform:FindBelow("Grid"):GetComponent("Grid"):Reposition()
    self:Write("Empty", #self.list == 0 and Text(texts.nothing) or "")
    self:DrawGain()
end

function Sale:Choose(i, isMarked)
    self.isMarked[i] = isMarked
    self:Find("Quick/Quick" .. i):GetComponent("Sprite").picture = isMarked and "row_on" or "row"
    quick[i][2](isMarked)
end

function Sale:Init()
    self.cells, self.list, self.isMarked = {}, {}, {}
    self:Write("title", Text(texts.title))
    for i, entry in ipairs(quick) do
        self:Write("Quick/Quick" .. i .. "/Label", Text(entry[1]))
        self:OnClick("Quick/Quick" .. i, function()
            self:Choose(i, not self.isMarked[i])
            self:Draw()
        end)
    end
    self:OnClick("Sell", function() Things.Own():DoRecalaimHandle() end)
    self:OnClick("close-btn", function() SendEvent(EEvent.UI_Destory, Sale.number) end)
    self:Hear(changes, function() self:Draw() end)
end

function Sale:Show()
    for i in pairs(self.isMarked) do self:Choose(i, false) end
    self:Draw()
end

-- Where such a thing lies; nowhere if he has none.
function Sale:PathOf(id)
    for i, item in ipairs(self.list) do
        if item.wItemId == id then return "Things/Content/Grid/" .. i end
    end
end

-- What wasn't sold is nobody's choice any more.
function Sale:Hide()
    for _, item in ipairs(self.list) do item.ReclaimFlag = false end
end
Sale.OnDestroy = Sale.Hide
