-- Small windows that offer what one thing can do: a deed its title, a chest its contents, a full jade its experience.
local texts = { cancel = 5060, takeTitle = 620052, use = 620051, gathered = 620054, open = 620050, opensIn = 620053 }
local titleOffer, chest, fullJade = EUIPanel.eTitleTipsPanel, 62001, 62002
local offered = {} -- the thing, by the window's number

local function offer(number, item)
    offered[number] = item
    local window = UIManager:FindUI(number)
    if window then window:Show() end
    SendEvent(EEvent.UI_Show, number)
end

-- `words` tells what the thing does.
local function Window(name, number, answer, words)
    local class = UIManager.Box(name, number)

    function class:Show()
        local item = offered[number]
        if not item then return end
        self:Find("Item"):GetComponent("XActionIcon"):SetSpriteByXUserItem(item, 7, false, false)
        self:Write("title/Label", item.CfgItem.Name)
        self:Write("Words", words(item))
    end

    function class:Init()
        self:Find("Item"):AddComponent("XActionIcon"):BindParts()
        self:Write("cancelbtn/Label", Text(texts.cancel))
        self:Write("confirmbtn/Label", Text(answer))
        local function onClick(button, act)
            self:OnClick(button, function()
                SendEvent(EEvent.UI_Hide, number)
                if act then act() end
            end)
        end
        onClick "close-btn"
        onClick "cancelbtn"
        onClick("confirmbtn", function() ItemFunc.UseItem(offered[number], 1) end)
    end
    return class
end

Window("TitleOffer", titleOffer, texts.takeTitle, function(item) return item.CfgItem.EffectText end)
HearEvents({ EEvent.TitleTipPanel }, function(_, arguments) offer(titleOffer, arguments[1]) end)

Window("FullJade", fullJade, texts.use, function(item) return Text(texts.gathered, item.CfgItem.Dura) end)
HearEvents({ EEvent.Bag_UseExpJade }, function(_, arguments)
    local item = Things.Own():GetItemByGUID(arguments[0])
    if item then offer(fullJade, item) end
end)

-- --- Chests ---

local Chest = Window("Chest", chest, texts.open, function(item)
    local opens = TimeUtils.ToUnixTimeStamp(CMiniDateTime(item.time):decode())
    return Text(texts.opensIn, TimeUtils.GetRemainTime(opens - GlobalData.G_ServerTime, true), item.CfgItem.useNeedYB)
end)
HearEvents({ EEvent.GiftInfoShow }, function(_, arguments) offer(chest, arguments[0]) end)

local contents -- as the server has told them
HearEvents({ EEvent.FlushGiftItemInfo }, function(_, arguments)
    contents = arguments[0].ItemList
    local window = UIManager:FindUI(chest)
    if window then window:DrawContents() end
end)

function Chest:DrawContents()
    for i = 1, 5 do
        local slot, thing = self:Find("Inside/Thing" .. i), contents and i <= #contents and contents[i - 1]
        slot.active = thing ~= nil and thing ~= false
        if thing then
            local icon = slot:GetComponent("XActionIcon") or slot:AddComponent("XActionIcon")
            icon:BindParts()
            icon:SetSpriteByID(thing.itemID)
            icon:SetItemNum(thing.count)
            self:OnClick(slot, function() XItemTip.ShowXItemTip(7, thing.itemID, 0) end)
        end
    end
end

local draw = Chest.Show
function Chest:Show()
    draw(self)
    self:DrawContents()
end

-- The time runs while one looks.
function Chest:Update()
    local second = GlobalData.G_ServerTime
    if second ~= self.second and offered[chest] then draw(self) end
    self.second = second
end
