-- What would make the player stronger at once. Whoever has fallen is told of it as soon as he is up, with a button that
-- does it, one after the other.
local texts = {
    gear = 631500, wear = 631501, gifts = 631502, unpack = 631503, levelGift = 631504, show = 631505, points = 631506,
    spend = 631507,
}
local bag, bagCells, gift = 0, 100, 102 -- his bag; a type of things
local character, levelGifts, announcement = EUIPanel.eRolePropUI, EUIPanel.eLevelUpUI, EUIPanel.eFunctionOpenUI
local freePoints = 254 -- an attribute

local function own() return XLogicWorld.Sp().MainPlayer end

local function isBetter(item)
    local things = own().ItemManager
    return item:isEquipment() and not item:isDiamond() and ItemFunc.GetCanEquip(item, false, -1) and
        (not things:GetEquipByType(item.CfgItem.ItemType) or things:CheckIsHigherThanMyEquip(item))
end

-- The things in his bag that are meant, the strongest of each type.
local function find(isMeant)
    local best, list = {}, {}
    for place = 0, bagCells - 1 do
        local item = own().ItemManager:GetItem(bag, place)
        if item and isMeant(item) then
            local type = item.CfgItem.ItemType
            if not best[type] or ItemFunc.CompareEquipPower(item, best[type]) > 0 then
                best[type] = item
            end
        end
    end
    for _, item in pairs(best) do list[#list + 1] = item end
    return list
end

local function useAll(items)
    for _, item in ipairs(items) do ItemFunc.UseItem(item, item.btCount) end
end

-- Each gives a text, the word on the button, and what that does or which window it opens; or nothing.
local advice = {
    function()
        local better = find(isBetter)
        if #better > 0 then return Text(texts.gear), Text(texts.wear), function() useAll(better) end end
    end,
    function()
        local gifts = find(function(item)
            local row = item.CfgItem
            return row.ItemType == gift and row.useNeedYB == 0 and ItemFunc.GetCanUseUseItem(item, false)
        end)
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
}

local function advise(first)
    local hasOther = XGuideManager.Sp():IsGuideUIShow() or XUIManager.Sp():IsShow(announcement)
    if not own() or own().Hp <= 0 or hasOther then return end
    for i = first, #advice do
        local text, word, act, window = advice[i]()
        if text then
            return Ask(text, word, function()
                if window then return SendEvent(EEvent.UI_Show, window) end
                act()
                XTimerManager.Sp():AddTimer(1, 0, function() advise(i + 1) end)
            end)
        end
    end
end

HearEvents({ EEvent.Main_Revive }, function()
    XTimerManager.Sp():AddTimer(1, 0, function() advise(1) end) -- when the main screen is there again
end)
