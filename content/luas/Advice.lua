-- What would make the player stronger at once. Whoever has fallen is told of it once he is up and no longer fights: one
-- thing after the other, each with a button that does it.
local texts = {
    gear = 631500, wear = 631501, gifts = 631502, unpack = 631503, levelGift = 631504, show = 631505, points = 631506,
    spend = 631507, skill = 641200, forge = 641201,
}
local bag, bagCells = 0, 100
local functional, canBeUnpacked = 102, 1 -- a type of things, and the parameter of the gifts among them
local roomForGifts = 5                   -- cells
local character, levelGifts, announcement = EUIPanel.eRolePropUI, EUIPanel.eLevelUpUI, EUIPanel.eFunctionOpenUI
local skills, forge = 61720, EUIPanel.eStrengthenWindowUI
local freePoints = 254 -- an attribute

local function own() return XLogicWorld.Sp().MainPlayer end

local function carried(isMeant)
    local list = {}
    for place = 0, bagCells - 1 do
        local item = own().ItemManager:GetItem(bag, place)
        if item and isMeant(item) then list[#list + 1] = item end
    end
    return list
end

local function isBetter(item)
    local things = own().ItemManager
    if not item:isEquipment() or item:isDiamond() or not ItemFunc.GetCanEquip(item, false, -1) then return false end
    local worn = things:GetEquipByType(item.CfgItem.ItemType)
    return not worn or things:KeepsPower(item) and item:GetFightPower() > worn:GetFightPower()
end

-- The strongest for each part of his body.
local function betterGear()
    local best, list = {}, {}
    for _, item in ipairs(carried(isBetter)) do
        local type = item.CfgItem.ItemType
        if not best[type] or item:GetFightPower() > best[type]:GetFightPower() then best[type] = item end
    end
    for _, item in pairs(best) do list[#list + 1] = item end
    return list
end

local function isGift(item)
    local row = item.CfgItem
    return row.ItemType == functional and row.ParamValue == canBeUnpacked and row.useNeedYB == 0 and
        ItemFunc.GetCanUseUseItem(item, false)
end

local function useAll(items)
    for _, item in ipairs(items) do ItemFunc.UseItem(item, item.btCount) end
end

-- Each gives a text, the word on the button, and what that does or which window it opens; or nothing.
local advice = {
    function()
        local better = betterGear()
        if #better > 0 then return Text(texts.gear), Text(texts.wear), function() useAll(better) end end
    end,
    function()
        local gifts = own().ItemManager:GetEmptyPosNum(bag) >= roomForGifts and carried(isGift) or {}
        if #gifts > 0 then return Text(texts.gifts), Text(texts.unpack), function() useAll(gifts) end end
    end,
    function()
        for _, entry in ipairs(GetrewardUIManager.waiting) do
            if entry[0][0] == levelGifts then
                return Text(texts.levelGift), Text(texts.show), nil, levelGifts
            end
        end
    end,
    function()
        local points = own():DynGet(freePoints)
        if points > 0 and XGuideManager.Sp():IsBtnOpen(EUIPanel.eRolePropAttAdd) then
            return Text(texts.points, points), Text(texts.spend), nil, character
        end
    end,
    function()
        if Skills.CanRaise() then return Text(texts.skill), Text(texts.show), nil, skills end
    end,
    function()
        local dot = XIconTipManager.Sp():GetIconTipByInt(tagIconTip.enStrengthenPage)
        if dot and dot:GetRef() > 0 then return Text(texts.forge), Text(texts.show), nil, forge end
    end,
}

local peace, patience = 3000, 60000 -- milliseconds without a blow, and how long they are waited for
local now = LuaStaticTools.GetSystTickCount
local struckAt, givesUpAt = 0, 0
local asked -- the one that stands on the screen

local begin

local function fights()
    return now() - struckAt < peace or XMainPlayer.HasJustStruck() or XAutoFightManager.Sp().IsAutoFight
end

local function advise(first)
    local hasOther = XGuideManager.Sp():IsGuideUIShow() or XUIManager.Sp():IsShow(announcement)
    if not own() or own().Hp <= 0 or hasOther or now() > givesUpAt then return end
    if fights() then return XTimerManager.Sp():AddTimer(1, 0, function() advise(first) end) end
    for i = first, #advice do
        local text, word, act, window = advice[i]()
        if text then
            Ask(text, word, function()
                asked = nil
                XPropertyPage.opensAtPoints = window == character
                if window then return SendEvent(EEvent.UI_Show, window) end
                act()
                begin(i + 1)
            end, function() begin(i + 1) end)
            asked = i
            return
        end
    end
end

-- In a second, when the main screen is there again, and what he has agreed to is done.
function begin(first)
    asked, givesUpAt = nil, now() + patience
    XTimerManager.Sp():AddTimer(1, 0, function() advise(first) end)
end

HearEvents({ EEvent.Main_Revive }, function() begin(1) end)
HearEvents({ EEvent.MessageBox }, function() asked = nil end) -- another question takes its place

local health = 0
HearEvents({ EEvent.Main_PropHpMp }, function()
    local before = health
    health = own() and own().Hp or 0
    if health >= before then return end
    struckAt = now()
    if asked then
        SendEvent(EEvent.UI_Hide, EUIPanel.eMessageBox)
        begin(asked)
    end
end)
