-- It comes and goes with the mall's class of goods for VIPs.
UIManager.Window("MallGifts", 5479, EUIAnchor.eWindows)

local texts = { title = 626003, left = 626002, fromVip = 626001, soldOut = 626004, buy = 86 }
local class = 6 -- of goods
local changes = { EEvent.ShopSystemShowLimit, EEvent.Main_PropMoney, EEvent.Main_PropNumber }

local isOpen = false
HearEvents({ EEvent.ShopPreferenceGiftReflesh }, function(_, args)
    if not args[0] and not isOpen then return end -- closing makes a sound
    isOpen = args[0]
    SendEvent(isOpen and EEvent.UI_Show or EEvent.UI_Hide, MallGifts.number)
end)

local function goods()
    local rows, list = Rows("XCfgShopItem"), {}
    for i = 0, #rows - 1 do
        if rows[i].ClassType == class then list[#list + 1] = rows[i] end
    end
    return list
end

-- As the server told; none before it did.
local function leftOf(good)
    local limits = XShopSystemManager.Sp().LimitData
    for i = 0, #limits - 1 do
        if limits[i].id == good.ID then return limits[i].count end
    end
end

function MallGifts:Draw()
    local grade = XLogicWorld.Sp().MainPlayer.Vip
    for good, card in pairs(self.cards) do
        local left = leftOf(good)
        local isForHim, isSoldOut = grade >= good.NeedVIPLevel, left == 0
        card:Find("Left"):GetComponent("Label").text = left and Text(texts.left, left) or ""
        card:Find("Buy"):GetComponent("Button").enabled = isForHim and not isSoldOut
        card:Find("Buy/Label"):GetComponent("Label").text =
            not isForHim and Text(texts.fromVip, good.NeedVIPLevel) or isSoldOut and Text(texts.soldOut) or Text(texts.buy)
    end
end

function MallGifts:Init()
    self.cards = {}
    self:Write("Title", Text(texts.title))
    local grid = self:Find("Scroll/Grid")
    local items = Rows("XCfgItem")
    for i, good in ipairs(goods()) do
        local card, item = XUtil.Instantiate(self:Find("Card"), grid), items:LuaGetConfig(good.Item)
        card.name, card.active = "Card" .. i, true
        local icon = card:Find("Slot"):AddComponent("XActionIcon")
        icon:BindParts()
        icon:SetSpriteByID(good.Item)
        card:Find("Name"):GetComponent("Label").text = item.Name
        card:Find("Inside"):GetComponent("Label").text = item.EffectText
        card:Find("Price"):GetComponent("Label").text = UITools.GetCoinString(good.Price)
        self:OnClick(card:Find("Buy"), function() XShopSystemManager.Sp():Buy(good.ID, 1) end)
        self.cards[good] = card
    end
    grid:GetComponent("Grid"):Reposition()
    self:Hear(changes, function() self:Draw() end)
end

function MallGifts:Show() self:Draw() end
