-- What the server says about the treasure hunt, by the numbers of its messages.
local system = 36

local function hunt() return XTreasureManager.Sp() end

local messages = {
    [2] = function(packet) hunt():HuntTreasureResp(SHuntTreasureHuntTreasureResp.Read(packet)) end,
    [3] = function(packet) hunt():DelItem(SHuntTreasureDeleteItem.Read(packet).itemGuid) end,
    [4] = function(packet) hunt():HandleInitBag(SHuntTreasureInitBag.Read(packet)) end,
    [5] = function(packet) hunt():UpdateTreasureNews(SHuntTreasureHuntTreasureNews.Read(packet)) end,
    [7] = function(packet) hunt():UpdateTreasureExNewsLog(SHuntTreasureHuntJiFenExNews.Read(packet)) end,
    [9] = function(packet) hunt():FreeTimeTreasure(SHuntTreasureSendFreeHuntTreasure.Read(packet)) end,
}
XNetworkManager.Sp():LuaRegister(system, function(packet, number)
    local hear = messages[number]
    if hear then hear(packet) end
end)

-- What points buy depends on who plays.
HearEvents({ EEvent.MainPlayer_EnterGame }, function() hunt():InitialCfg() end)
