-- What the server says about the treasure hunt.
local function hunt() return XTreasureManager.Sp() end

local function hear(name, act) HearServer("SHuntTreasure" .. name, act) end
hear("HuntTreasureResp", function(message) hunt():HuntTreasureResp(message) end)
hear("DeleteItem", function(message) hunt():DelItem(message.itemGuid) end)
hear("InitBag", function(message) hunt():HandleInitBag(message) end)
hear("HuntTreasureNews", function(message) hunt():UpdateTreasureNews(message) end)
hear("HuntJiFenExNews", function(message) hunt():UpdateTreasureExNewsLog(message) end)
hear("SendFreeHuntTreasure", function(message) hunt():FreeTimeTreasure(message) end)

-- What points buy depends on who plays.
HearEvents({ EEvent.MainPlayer_EnterGame }, function() hunt():InitialCfg() end)
