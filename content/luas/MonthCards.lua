-- Who buys a month card is told so. Each day it brings something, if the server is asked for it.
local system, giftAsked, giftCame = 61, 2, 3
local cardHeld = 166 -- an attribute
local often = 600    -- seconds; the server's day may begin at any time

local function tell(text) LuaStaticTools.Notice(ENotice_Type.ENoitce_Type_CenterTip, Text(text)) end
local function ask() LuaCommNetWriter(system, giftAsked):send() end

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
    tell(632003)
    ask()
end)
XNetworkManager.Sp():LuaRegister(system, function(packet, number)
    if number == giftCame and SVipRechargeSystemGetMonthCardAwardResult.Read(packet).isGetAwardSuccess == 1 then tell(632004) end
end)
