-- Merchants who want company: Tomas asks for it, and the server says how the cart fares. Meanwhile the client steers the
-- player (XDartTaskManager).
Escort = {}

local manager = XDartTaskManager.Sp()

local texts = {
    title = 3119, offer = 628613, refuse = 628615, accept = 628614, askGiveUp = 628616, giveUp = 628612,
    underway = 628617,
}
local activity, merchant = 4, 3 -- rows of their tables
local goesOn, hasArrived, hasFailed = 1, 2, 3 -- what the server says

local function isOffered()
    local known = XActivityWinManager.Sp().ActivityDataDic:Item(activity)
    return known ~= nil and known.nStatus == 1 and not manager.isMeDarting
end

-- What somebody says about it, and the answers to that, as errands have them (QuestManager.lua).
function Escort.Talk(person)
    if person ~= merchant or not isOffered() then return end
    return Text(texts.offer), {
        { Text(texts.refuse) },
        { Text(texts.accept), function() Request("CActivitySystemStartActorDart", { QuestId = 0 }) end },
    }
end

function Escort.GiveUp()
    Ask(Text(texts.askGiveUp), Text(texts.giveUp), function() Request("CActivitySystemGiveUpDart") end)
end

-- As long as it goes on, whichever windows are open.
local isStepping = false
local function step()
    isStepping = manager.isMeDarting
    if not isStepping then return end
    manager:Breathe()
    XTimerManager.Sp():AddTimer(0.1, 0, step)
end

-- Until the server says how it ended, which may be after the time has run out here.
local isUnderway = false

local function start(quality)
    isUnderway = true
    local row = Rows("XCfgDart"):LuaGetConfig(quality)
    local words = Text(texts.underway, row and row.DartName or "")
    SendEvent(EEvent.Activity_InfoChange, 0, Text(texts.title), "1_label_0_0_" .. words, 0)
    manager.isAutoDarting = true
end

local function forget()
    isUnderway = false
    manager:ClearData()
    manager.dartHandle = 0
end
HearEvents({ EEvent.LuaDataClean }, forget)

local function finish(isSucceed)
    forget()
    SendEvent(EEvent.Activity_Close)
    SendEvent(EEvent.UI_Show, EUIPanel.eSystemHitUI)
    local hints = XUIManager.Sp():GetUIControl(EUIPanel.eSystemHitUI).BaseLogicUI.object
    hints:Find("DartResult"):GetComponent("DartResult"):ShowDartResult(isSucceed)
end

-- Ten values are the server's; with two, the client only says that the player follows by himself or not.
HearEvents({ EEvent.ChangeDartState }, function(_, told)
    if #told < 10 then return end
    local state = told[0]
    if state == hasArrived or state == hasFailed then
        if isUnderway then finish(state == hasArrived) end
        return
    end
    if state ~= goesOn then return end
    manager.DartQuality, manager.dartHandle, manager.SrcNpcId, manager.DesNpcId = told[1], told[2], told[3], told[4]
    manager.HasBuyDartProtect, manager.sceneId, manager.posX, manager.posY = told[5] == 1, told[7], told[8], told[9]
    manager.isMeDarting = true
    manager.DartCountDownTick = told[6]
    if not isUnderway then start(told[1]) end
    manager:UpdateCountDown()
    if not isStepping then step() end
end)
