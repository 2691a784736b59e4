-- What the player has set. The server keeps it for each character, as numbers: boxes are the bits of one. The client
-- asks and tells by the functions that begin with C; its class of the same name goes on answering for all else.
local client = XSettingManager
XSettingManager = setmetatable({}, { __index = client })

local texts = { ownRate = 619003 }
local boxes, teamBoxes = SettingFlag.CheckValue, SettingFlag.TeamCheckValue
local health, quality = SettingFlag.HpSetting, SettingFlag.PickUpQuality
local chatBoxes = 20 -- the client has no such number

-- With all these bits.
local function bits(first, last) return 2 ^ (last + 1) - 2 ^ first end

-- A new character picks up all that he can, has room for it, drinks when he is weak, and hears everybody.
local defaults = {
    [boxes] = bits(CheckFlag.AutoPickUpWhiteEquip, CheckFlag.AllAutoPickUp) + 2 ^ CheckFlag.AutoEatEquip, [teamBoxes] = 0,
    [health] = 50, [quality] = 0, [chatBoxes] = bits(ChatCheckFlag.SystemChat, ChatCheckFlag.GuildSound_4G),
}
local values = {}

local function isTicked(number, bit) return math.floor(values[number] / 2 ^ bit) % 2 == 1 end

local function tick(number, bit, isOn)
    if isTicked(number, bit) ~= isOn then values[number] = values[number] + (isOn and 1 or -1) * 2 ^ bit end
end

local function store()
    if not client.Sp().HasInit then return end
    local list = {}
    for number, value in pairs(values) do list[#list + 1] = { index = number, value = value } end
    Request("CAutoFightSaveAutoFightData", { cdata = list })
end

-- --- What the client can't do alone ---

-- Of these boxes, one at most is ticked. Without any, the device's own rate counts.
local frameRates = {
    [CheckFlag.TopRunQuality] = 60, [CheckFlag.MidRunQuality] = 40, [CheckFlag.DownRunQuality] = 30,
    [CheckFlag.MinRunQuality] = 20,
}
local ownRate = client.GetFrameRate()

local noteOfOwnRate -- a label of the settings, while they are there
local function setFrameRate()
    local chosen
    for box, rate in pairs(frameRates) do
        if isTicked(boxes, box) then chosen = rate end
    end
    client.SetFrameRate(chosen or ownRate)
    if IsAlive(noteOfOwnRate) then noteOfOwnRate.text = chosen and "" or Text(texts.ownRate) end
end
UIManager.pages[EUIPanel.eSettingUI] = function(view)
    noteOfOwnRate = view.object:Find("setting-bg/basic-page/OwnRate"):GetComponent("Label")
    setFrameRate()
end

-- Whoever is well eats them, too, so this can't wait until his health changes.
local function carePlums()
    local plums = client.Sp().mBuyFruit
    if isTicked(boxes, CheckFlag.AutoBuyDrug) then
        plums:AutoBuy()
        plums:AutoUseFruit()
    else
        plums:EndUse()
    end
end

local function applyAll()
    for _, box in ipairs {
        CheckFlag.CloseMusic, CheckFlag.CloseYinXiao, CheckFlag.CloseOtherPlayer, CheckFlag.HideMonster,
        CheckFlag.HideOtherWing,
    } do client.Sp():SetGameFunctionOpen(box, isTicked(boxes, box)) end
    setFrameRate()
    carePlums()
end

local function begin(kept)
    values = {}
    for number, value in pairs(defaults) do values[number] = value end
    for i = 0, #kept - 1 do values[kept[i].index] = kept[i].value end
end
begin {}

HearServer("SAutoFightSendAutoFightData", function(message)
    begin(message.sdata)
    client.Sp():SetData(message.sdata)
    applyAll()
end)

-- --- What the client asks and tells ---

function XSettingManager.CIsCheckInSettingUI(box) return isTicked(boxes, box) end
function XSettingManager.CIsChatCheckInSettingUI(box) return isTicked(chatBoxes, box) end
function XSettingManager.CIsTeamCheckInSettingUI(box) return isTicked(teamBoxes, box) end

function XSettingManager.CSetSettingUICheckValue(isOn, box)
    if frameRates[box] then
        for other in pairs(frameRates) do tick(boxes, other, false) end
    end
    tick(boxes, box, isOn)
    if frameRates[box] then setFrameRate() end
    if box == CheckFlag.AutoBuyDrug then carePlums() end
    store()
end

function XSettingManager.CSetSettingUIChatCheckValue(isOn, box)
    tick(chatBoxes, box, isOn)
    store()
end

function XSettingManager.SetTeamBox(isOn, box)
    tick(teamBoxes, box, isOn)
    store()
end

function XSettingManager.CGetSettingValue(number) return values[number] end

function XSettingManager.CSetSettingValue(value, number)
    if values[number] == value then return end
    values[number] = value
    store()
end

function XSettingManager.CRestoreDefaults()
    begin {}
    applyAll()
    store()
end

-- --- What happens by itself ---

local own = function() return XLogicWorld.Sp().MainPlayer end

-- The strongest potion of that class (the table XCfgSetting) that he has and can use. The effect of one lasts as long as
-- he has to wait for the next.
local healing, mana, rest = 7, 2, 12000 -- classes; milliseconds
local drankAt = { [healing] = 0, [mana] = 0 }
local function drink(class, has, most)
    local now, potions = LuaStaticTools.GetSystTickCount(), client.Sp().m_itemClassDic[class]
    if has * 100 >= most * values[health] or now - drankAt[class] < rest or not potions then return end
    for i = #potions - 1, 0, -1 do
        local potion = own().ItemManager:GetItemByID(potions[i])
        if potion and ItemFunc.GetCanUseUseItem(potion, false) and not ItemFunc.HasItemBuff(potions[i]) then
            drankAt[class] = now
            return ItemFunc.UseItem(potion, 1)
        end
    end
end
function XSettingManager.CAutoEatMedicine()
    carePlums()
    if own().Hp <= 0 then return end
    drink(healing, own().Hp, own().MaxHp)
    drink(mana, own().Mp, own().MaxMp)
end

-- Weaker gear that isn't worth keeping brings experience. What he has paid the forge for stays.
local bag, bagCells, worthKeeping = 0, 100, 2
local function melt(things)
    local hasAny = false
    for place = 0, bagCells - 1 do
        local item = things:GetItem(bag, place)
        if item then
            item.ReclaimFlag = item:isEquipment() and not item:isDiamond() and item:CanSell()
                and item.CfgItem.QualityLevel < worthKeeping and not item:IsWorked() and not things:IsOfUseToMe(item)
            hasAny = hasAny or item.ReclaimFlag
        end
    end
    if hasAny then things:DoRecalaimHandle() end
end

-- While he chooses himself what to part with, nothing goes.
local fewCells, sale = 4, EUIPanel.eBagSellItemUI
HearEvents({ EEvent.Bag_CountChange }, function()
    local things = own() and own().ItemManager
    if not things or XUIManager.Sp():IsShow(sale) or things:GetEmptyPosNum(bag) > fewCells then return end
    if isTicked(boxes, CheckFlag.AutoEatEquip) then melt(things) end
    if isTicked(boxes, CheckFlag.AutoSell) then things:AutoSellBagItem() end
end)
