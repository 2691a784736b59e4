UIManager.Window("ToolTip", 62000, EUIAnchor.eCenter)

local texts = {
    askSale = 620020, sell = 13028, use = 3002, wear = 4035, takeOff = 620011, store = 620012, offer = 626302,
    fetch = 620013, takeBack = 626304, strengthen = 620014, share = 620015, wornTimes = 620021, price = 620004,
    contribution = 638303,
}
local bag, worn = 0, 1
local fromBag = 2 -- how a piece of the wardrobe is shown
local shown       -- what the tip is about

local function exists(window)
    local windows = XUIManager.Sp():Panels()
    for i = 0, #windows - 1 do
        if windows[i] == window then return true end
    end
end

-- --- What can be done with it ---

local function sell(item)
    if item.ItemCount > 1 then return ItemFunc.SellItem(item) end -- the window for piles asks how many
    local question = Text(texts.askSale, Things.Name(item), UITools.GetCoinString(item.CfgItem.Price))
    Ask(question, Text(texts.sell), function() ItemFunc.SellItem(item) end)
end

-- Each with its text, which may be another one while two players trade, and the bit that asks for it.
local use = { text = texts.use, act = ItemFunc.HanbleUseItem }
local wear = { text = texts.wear, act = function(item) ItemFunc.UseItem(item, 1) end }
local takeOff = { text = texts.takeOff, act = ItemFunc.UnEquipItem }
local store = { text = texts.store, inTrade = texts.offer, act = ItemFunc.PutItemInStorage }
local fetch = { text = texts.fetch, inTrade = texts.takeBack, act = ItemFunc.PutItemBack }
local strengthen = { text = texts.strengthen, act = ItemFunc.StrengthItem, needs = EUIPanel.eStrengthenWindowUI }
local share = { text = texts.share, act = ItemFunc.ShareItem, needs = EUIPanel.eChatWindow }
local sale = { text = texts.sell, act = sell }
local bits = {
    { 1, use }, { 2, wear }, { 4, sale }, { 8, takeOff }, { 16, strengthen }, { 128, fetch }, { 1024, store },
    { 2048, store }, { 4096, fetch },
}

-- Where the player has it tells what he may want. The first one is what most come for, unless it is false.
local function usual(item)
    local own = Things.Own()
    if own:GetEquipByLuaGUID(item.LuaGUID) then return { takeOff, strengthen, share } end
    if not own:GetItemByLuaGUID(item.LuaGUID) then return { false } end
    local first = item.CfgItem.CanUse ~= 0 and use
    if item:isEquipment() then
        local hasPlace = not item:isDiamond() and not item:isTeShuEquip()
        first = hasPlace and item.IsVocation and wear
    end
    return { first, item:CanSell() and item.CfgItem.Price > 0 and sale, store, item:IsCanStrengthen() and strengthen, share }
end

local function actionsFor(item, buttons)
    if buttons == 0 then return usual(item) end
    local actions = {}
    for _, entry in ipairs(bits) do
        if LuaStaticTools.LuaAnd(buttons, entry[1]) ~= 0 then actions[#actions + 1] = entry[2] end
    end
    return actions
end

-- --- What opens it ---

-- The large window on the screen; there is one at a time.
local function windowBelow()
    local manager = XUIManager.Sp()
    local windows = manager:Panels()
    for i = 0, #windows - 1 do
        local isLarge = manager:CheckPanelModel(windows[i], UI_MODE.UI_MODE_DYNAMIC)
        if isLarge and manager:IsShow(windows[i]) then return windows[i] end
    end
end

local function open(item, buttons, actions, instead, note)
    shown = {
        item = item, buttons = buttons, actions = actions, worn = instead, note = note,
        isForGuild = GuildManager.Sp():IsGuildStoreOpen(), below = windowBelow(),
    }
    SendEvent(EEvent.UI_Show, ToolTip.number)
end

HearEvents({ EEvent.TipsShow }, function(_, arguments)
    local item, buttons = arguments[1], arguments[2]
    open(item, buttons, arguments[4] and actionsFor(item, buttons) or { false }, arguments[3])
end)

HearEvents({ EEvent.ShowFashionEquipTips }, function(_, arguments)
    local item = arguments[4] or ItemFunc.MakeItem(arguments[0])
    if not item then return end
    local count = arguments[1]
    open(item, 0, arguments[2] == fromBag and usual(item) or { false }, nil, count > 0 and Text(texts.wornTimes, count))
end)

-- It closes with the window below, even before it is there.
HearEvents({ EEvent.UI_OnHide, EEvent.UI_Destory }, function()
    local below = shown and shown.below
    if not below or XUIManager.Sp():IsShow(below) then return end
    shown.below = nil
    SendEvent(EEvent.UI_Hide, ToolTip.number)
end)

-- --- The window ---

-- What it offers would go to the player's own bank once the guild's warehouse has closed.
HearEvents({ EEvent.UI_OnHide, EEvent.GuildStateChange }, function()
    local tip = UIManager:FindUI(ToolTip.number)
    if tip and tip.transform.active and shown.isForGuild and not GuildManager.Sp():IsGuildStoreOpen() then tip:Close() end
end)

function ToolTip:Close() SendEvent(EEvent.UI_Hide, ToolTip.number) end
function ToolTip:Hide() SendEvent(EEvent.TipsUI_Closed) end

-- Puts a part under the ones before.
function ToolTip:Place(path, height)
    self:Find(path).position = Vector3(0, -self.depth, 0)
    self.depth = self.depth + height
end

function ToolTip:DrawFacts(facts)
    local hasGains = false
    for _, fact in ipairs(facts) do hasGains = hasGains or fact[3] ~= nil end
    for i = 1, 7 do
        local path, fact = "Facts/Fact" .. i, facts[i]
        self:Find(path).active = fact ~= nil
        if fact then
            self:Place(path, 36)
            self:Write(path .. "/Row/name", fact[1])
            self:Write(path .. "/Row/value", fact[2])
            -- Values stand at the edge where no gains follow.
            self:Find(path .. "/Row/value").position = Vector3(hasGains and 38 or 118, self.valueHeight, 0)
            local gain = self:Find(path .. "/Row/NextAttr"):GetComponent("Label")
            gain.text = fact[3] and (fact[4] and "[A9D873]" or "[F08A72]") .. fact[3] .. "[-]" or ""
        end
    end
end

function ToolTip:DrawPrice(label, amount, isCoins)
    self:Find("Price").active = amount > 0
    if amount == 0 then return end
    self:Find("Price/Coin").active = isCoins
    self:Write("Price/Label", Text(label))
    self:Write("Price/Amount", UITools.GetCoinString(amount))
    self:Place("Price", 48)
end

function ToolTip:DrawButton(name, action, item)
    local button = self:Find("Buttons/" .. name)
    button.active = action ~= nil and action ~= false
    if not button.active then return end
    self:Write("Buttons/" .. name .. "/Label", Text(XDealSystemUI.IsOpenDealSystem and action.inTrade or action.text))
    TouchListener.Of(button).onClick:Clear()
    self:OnClick(button, function()
        self:Close()
        action.act(item)
    end)
end

function ToolTip:Widen(path, isWide)
    local button = self:Find(path)
    button:GetComponent("Sprite").width = isWide and 364 or 178
    button.position = Vector3(isWide and -64 or -157, button.position.y, 0)
end

function ToolTip:DrawButtons(item, actions)
    local main, more = actions[1], {}
    for i = 2, 5 do
        local action = actions[i]
        if action and (not action.needs or exists(action.needs)) then more[#more + 1] = action end
    end
    for i = 1, 4 do
        self:DrawButton("More" .. i, more[i], item)
        if i % 2 == 1 then self:Widen("Buttons/More" .. i, i == #more) end -- nobody stands beside the last one
    end
    self:DrawButton("Main", main, item)
    if #more == 0 and not main then return end
    self.depth = self.depth + 8
    self:Place("Buttons", math.ceil(#more / 2) * 68)
    self:Find("Buttons/Main").position = Vector3(-64, 202 - math.ceil(#more / 2) * 68, 0)
    if main then self.depth = self.depth + 76 end
end

function ToolTip:Show()
    if not shown then return end
    local item, row = shown.item, shown.item.CfgItem
    self:Find("Item"):GetComponent("XActionIcon"):SetSpriteByXUserItem(item, 7, false, false)
    self:Write("Name", Things.Name(item))
    self:Write("Kind", Things.Kind(item))
    self.depth = 122
    self:DrawFacts(Things.Facts(item, shown.worn))

    local words = row.EffectText
    if shown.note then words = words ~= "" and words .. "\n" .. shown.note or shown.note end
    local label = self:Find("Words/Text"):GetComponent("Label")
    label.text = words
    self:Find("Words").active = words ~= ""
    if words ~= "" then self:Place("Words", label:LineCount() * 26 + 18) end

    local isHis = Things.Own():GetItemByLuaGUID(item.LuaGUID) ~= nil
    if isHis then
        self:DrawPrice(texts.price, item:CanSell() and row.Price or 0, true)
    else -- one of the guild's costs what he has done for it
        self:DrawPrice(texts.contribution, shown.isForGuild and row.ContributeBuy or 0, false)
    end
    -- Whoever hears it may put a panel of his own here, such as one that asks how many.
    SendEvent(EEvent.ItemTipShow, item, shown.buttons)
    local guest = self:Find("input")
    if guest and guest.active then self:Place("input", 68) end
    self:DrawButtons(item, shown.actions)
    self:Find("Card/Ground"):GetComponent("Sprite").height = self.depth + 32
    self:Find("Card/Frame"):GetComponent("Sprite").height = self.depth + 44
end

function ToolTip:Init()
    self:OnClick("close-btn", function() self:Close() end)
    self:Find("Item"):AddComponent("XActionIcon"):BindParts()
    self.valueHeight = self:Find("Facts/Fact1/Row/value").position.y
    local beside, card = self:Find("Beside"), self:Find("Card")
    beside.layer = 0 -- where it hears presses on other windows
    beside:AddComponent("BoxEventPierce").onPress = function(isPress, place)
        local point, height = card:PointToLocal(place), card:Find("Frame"):GetComponent("Sprite").height
        if isPress and (math.abs(point.x) > 214 or point.y > 0 or point.y < -height) then self:Close() end
    end
end
