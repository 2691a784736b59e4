-- Who buys a month card is told so. Each day it brings something, if the server is asked for it.
local texts = { bought = 632003, gift = 632004 }
local cardHeld = 166 -- an attribute
local often = 600    -- seconds; the server's day may begin at any time

-- Where it can be read for some seconds: it is about more than a tap that did nothing.
local function tell(text) LuaStaticTools.Notice(ENotice_Type.ENotice_Type_SystemTop, Text(text)) end
local function ask() Request("CVipRechargeSystemGetMonthCardAward") end

local isWatching = false
local function watch()
    local player = XLogicWorld.Sp().MainPlayer
    if player and player:DynGet(cardHeld) ~= 0 then ask() end
    XTimerManager.Sp():AddTimer(often, 0, watch)
end

HearEvents({ EEvent.MainPlayer_EnterGame }, function()
    ask()
    if not isWatching then XTimerManager.Sp():AddTimer(often, 0, watch) end
    isWatching = true
end)
HearEvents({ EEvent.MonthCard_BuySuccess }, function()
    tell(texts.bought)
    ask()
end)
HearServer("SVipRechargeSystemGetMonthCardAwardResult", function(message)
    if message.isGetAwardSuccess == 1 then tell(texts.gift) end
end)
