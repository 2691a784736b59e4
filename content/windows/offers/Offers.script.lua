-- Small windows that offer what one thing can do: a deed its title, a chest its contents, a full jade its experience.
local text = Things.Text
local titleOffer, chest, fullJade = 5253, 62001, 62002
local offered = {} -- the thing, by the window's number

local function send(event, ...) XEventManager.Sp():SendEvent(event, { ... }) end

local function offer(number, item)
    offered[number] = item
    local window = UIManager:FindUI(number)
    if window then window:Show() end
    send(EEvent.UI_Show, number)
end

-- `words` tells what the thing does.
local function Window(name, number, answer, words)
    local class = UIManager.Window(name, number, EUIAnchor.eCenter)

    function class:Write(path, what) self.panel:Find(path):GetComponent("Label").text = what end

    function class:Show()
        local item = offered[number]
        if not item then return end
        self.panel:Find("Item"):GetComponent("XActionIcon"):SetSpriteByXUserItem(item, 7, false, false)
        self:Write("title/Label", item.CfgItem.Name)
        self:Write("Words", words(item))
    end

    function class:Init()
        self.panel = self.transform:Find("panel")
        self.panel:Find("Item"):AddComponent("XActionIcon"):BindParts()
        self:Write("cancelbtn/Label", text(5060))
        self:Write("confirmbtn/Label", text(answer))
        local function onClick(button, act)
            TouchListener.Of(self.panel:Find(button)).onClick:Add(function()
                send(EEvent.UI_Hide, number)
                if act then act() end
            end)
        end
        onClick "close-btn"
        onClick "cancelbtn"
        onClick("confirmbtn", function() ItemFunc.UseItem(offered[number], 1) end)
    end
    return class
end

Window("TitleOffer", titleOffer, 620052, function(item) return item.CfgItem.EffectText end)
XEventManager.Sp():AddHandler(function(_, arguments) offer(titleOffer, arguments[1]) end, { EEvent.TitleTipPanel })

Window("FullJade", fullJade, 620051, function(item) return text(620054, item.CfgItem.Dura) end)
XEventManager.Sp():AddHandler(function(_, arguments)
    local item = Things.Own():GetItemByGUID(arguments[0])
    if item then offer(fullJade, item) end
end, { EEvent.Bag_UseExpJade })

-- --- Chests ---

local Chest = Window("Chest", chest, 620050, function(item)
    local opens = TimeUtils.ToUnixTimeStamp(CMiniDateTime(item.time):decode())
    return text(620053, TimeUtils.GetRemainTime(opens - os.time(), true), item.CfgItem.useNeedYB)
end)
XEventManager.Sp():AddHandler(function(_, arguments) offer(chest, arguments[0]) end, { EEvent.GiftInfoShow })

local contents -- as the server has told them
XEventManager.Sp():AddHandler(function(_, arguments)
    contents = arguments[0].ItemList
    local window = UIManager:FindUI(chest)
    if window then window:DrawContents() end
end, { EEvent.FlushGiftItemInfo })

function Chest:DrawContents()
    for i = 1, 5 do
        local slot, thing = self.panel:Find("Inside/Thing" .. i), contents and i <= #contents and contents[i - 1]
        slot.active = thing ~= nil and thing ~= false
        if thing then
            local icon = slot:GetComponent("XActionIcon") or slot:AddComponent("XActionIcon")
            icon:BindParts()
            icon:SetSpriteByID(thing.itemID)
            icon:SetItemNum(thing.count)
            TouchListener.Of(slot).onClick:Clear()
            TouchListener.Of(slot).onClick:Add(function() XItemTip.ShowXItemTip(7, thing.itemID, 0) end)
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
    local second = os.time()
    if second ~= self.second and offered[chest] then draw(self) end
    self.second = second
end
