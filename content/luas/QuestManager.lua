-- What the player is asked to do: one main quest after another, by the table Quest. The server counts; from here he is led
-- to whoever waits for him, or to where it is done.
QuestManager = {}

local texts = {
    farewell = 617000, tooYoung = 630165, accept = 630160, notNow = 630163, done = 630161, lead = 630162,
    talkTo = 630169, noGuildWork = 627031, picksHerb = 617001,
}
local doesTalk, slays, brings = 0, 1, 2 -- goals; the others are deeds
local clearsCrypt = 5                   -- a deed

local quest             -- the row of the current one; none when he has done them all
local last = 0          -- the number of the last one that is done
local isTaken, count = false, 0
local isKnown = false   -- since he signed in
local isHeld = false    -- the tutorial wants his attention
local waiting = {}      -- for all that to be known
local agreed            -- to this one, and is led on when the server has heard it
local goesOn = false    -- as soon as nothing else has his attention
local isVisiting = false -- a dungeon that he has chosen himself, where no quest leads him
local watches = false   -- a story

local function player() return XLogicWorld.Sp().MainPlayer end

-- Back to whoever has asked, unless he is taught something first.
local function goOn()
    if quest and QuestManager.IsDone() and Tutorial.Teach("done", quest.id) then return end
    QuestManager.GoOn()
end

-- --- What the server says ---

HearServer("SQuestSendMainQuest", function(news)
    local isSameOrNext = news.lastQuest == last or quest ~= nil and news.lastQuest == quest.id
    if not isSameOrNext then XGuideManager.Sp():ReSetCfgData() end -- many open their functions at once, or close them
    quest = news.questId ~= 0 and Rows("XCfgQuest"):LuaGetConfig(news.questId) or nil
    local wasDone = isKnown and QuestManager.IsDone()
    local isOneMore = isKnown and news.lastQuest > last
    last, isTaken, count, isKnown = news.lastQuest, news.isTaken ~= 0, news.count, true
    for _, act in ipairs(waiting) do act() end
    waiting = {}
    if player() then SendEvent(EEvent.NpcQuestStateChange) end
    if count > 0 and not wasDone and QuestManager.IsDone() then
        if quest.goal == slays or quest.goalId == clearsCrypt then
            XAutoFightManager.Sp():OnTargetComplete(quest.id) -- he picks up what fell before he goes on
        else
            goOn()
        end
    end
    if isOneMore then SendEvent(EEvent.MissionFinished, 0, last) end
end)
-- Only to be seen: it may get lost with the line.
HearServer("SQuestSendQuestIsFinish", function(news)
    if news.result ~= 0 and news.questId == last then player():ShowFinishQuestEffect() end
end)
HearEvents({ EEvent.LuaDataClean }, function()
    quest, last, isTaken, count, isKnown, isHeld, waiting, agreed = nil, 0, false, 0, false, false, {}, nil
    isVisiting, watches = false, false
end)

-- Calls it once quests are known, perhaps at once.
function QuestManager.WhenKnown(act)
    if isKnown then act() else waiting[#waiting + 1] = act end
end

-- --- How it stands ---

function QuestManager.IsKnown() return isKnown end
function QuestManager.Current() return quest end
function QuestManager.Last() return last end
function QuestManager.IsTaken() return isTaken end
function QuestManager.IsOpen() return quest ~= nil and player() ~= nil and player().Level >= quest.level end

function QuestManager.Count()
    if quest and quest.goal == brings then return math.min(player():GetItmeCount(quest.goalId), quest.count) end
    return count
end
function QuestManager.IsDone()
    return quest ~= nil and isTaken and (quest.goal == doesTalk or QuestManager.Count() >= quest.count)
end
-- Who waits for the player; none while he has something to do.
function QuestManager.Person()
    if not QuestManager.IsOpen() then return end
    if not isTaken then return quest.giver end
    if QuestManager.IsDone() then return quest.taker end
end

-- How far he has come on his way there: "Lv.13.4 of 15".
local function wayTo(level)
    local own = player()
    local tenths = own and math.floor(10 * own.Exp / math.max(own.MaxExp, 1)) or 0
    return Text(texts.tooYoung, (own and own.Level or 1) .. "." .. math.min(tenths, 9), level)
end

-- The place that opens for him next; none when all are open.
local function findNextPlace()
    local places, nextPlace = Rows("SceneConfig")
    for i = 0, #places - 1 do
        local place = places[i]
        local isNearer = not nextPlace or place.MinLevel < nextPlace.MinLevel
        if place.MinLevel > player().Level and isNearer then nextPlace = place end
    end
    return nextPlace
end

-- What lies before him, and how it stands: his quest, or after the last one the next place. None when he has it all.
function QuestManager.Ahead()
    if quest then return Text(quest.name), QuestManager.State() end
    local place = isKnown and player() and findNextPlace()
    if place then return place.ScenceName, wayTo(place.MinLevel) end
end
function QuestManager.State()
    if not quest then return "" end
    if not QuestManager.IsOpen() then return wayTo(quest.level) end
    if not isTaken then return Text(texts.talkTo, Rows("XCfgNpcData"):LuaGetConfig(quest.giver).name) end
    return Text(quest.state, QuestManager.Count(), quest.count)
end

-- --- Ways ---

local goesNext = false -- as soon as his blow has landed: nobody walks off before

local function leave(point, place, action, id)
    local atTheEnd = PathEndAction()
    atTheEnd.m_nAction, atTheEnd.m_nID = action, id
    local isOnHisWay = player():LeaveFor(point, place, atTheEnd)
    goesNext = not isOnHisWay and player():IsSpelling()
    if goesNext then XAutoFightManager.Sp().IsAutoFight = false end -- or it would strike again
    return isOnHisWay
end

-- To a point in front of somebody, where one can talk.
function QuestManager.GoTo(person)
    local stand = Rows("RefreshNpc"):LuaGetConfig(person)
    XAutoFightManager.Sp().IsAutoFight = false
    local facing, reach = math.rad(stand.Rotation), 1.5
    local point = Vector3(stand.Posx + reach * math.sin(facing), 0, stand.Posy + reach * math.cos(facing))
    return leave(point, stand.SceneId, PathEndActionType.PE_ACT_TALKNPC, person)
end

-- Where usual monsters stand that he can fight alone for hours, the strongest first: all who could join them are below his
-- level. In dungeons nobody comes back.
local function collectPrey()
    local areas, monsters, places, usual, list = Rows("RefreshMonster"), Rows("XCfgMonster"), Rows("SceneConfig"), 1, {}
    local earshot = 10 -- units
    local function isNear(a, b)
        return a.SceneId == b.SceneId and a.Mapx1 - b.Mapx2 < earshot and b.Mapx1 - a.Mapx2 < earshot and
            a.Mapy1 - b.Mapy2 < earshot and b.Mapy1 - a.Mapy2 < earshot
    end
    local function isSafe(area)
        for i = 0, #areas - 1 do
            if isNear(area, areas[i]) and areas[i].EntityLevel >= player().Level then return false end
        end
        return true
    end
    for i = 0, #areas - 1 do
        local area = areas[i]
        local monster = monsters:LuaGetConfig(area.EntityId)
        if monster.EntityType == usual and monster.MonsterType == usual and isSafe(area) and
            places:LuaGetConfig(area.SceneId).SceneType == 0 then
            list[#list + 1] = area
        end
    end
    table.sort(list, function(a, b) return a.EntityLevel > b.EntityLevel end)
    return list
end

local prey -- whom he hunts until he is old enough for the next one, and at which level of his

-- To the strongest of them that a way leads to.
local function hunt()
    XAutoFightManager.Sp().IsAutoFight = false
    for _, area in ipairs(collectPrey()) do
        local middle = Vector3((area.Mapx1 + area.Mapx2) / 2, 0, (area.Mapy1 + area.Mapy2) / 2)
        if leave(middle, area.SceneId, PathEndActionType.PE_ACT_ATTACKMON, area.EntityId) then
            prey = { place = area.SceneId, x = middle.x, z = middle.z, level = player().Level }
            return
        end
        if goesNext then return end
    end
end

local isLed, stoodSince, stoodAt = false, 0 -- until he goes his own way; seconds, and where he has stood for so long

local function isInDungeon() return XFuBenManger.Sp().FubenId > 0 end
local function isWhereItIsDone() return isTaken and quest ~= nil and quest.place == XSceneManager.Sp().LoadedSceneId end

-- What he hears or sees of the current one next. Once he has, it is his to come back to.
local noticed
local function stage() return quest and quest.id * 3 + (not isTaken and 0 or QuestManager.IsDone() and 2 or 1) end
HearEvents({ EEvent.LuaDataClean }, function() noticed = nil end)
-- Whoever had no room for what it brings is led back as soon as he has more.
local bag, mostThings, room = 0, 2, 0 -- that a quest brings; free cells
local function noteRoom()
    local before = room
    room = player().ItemManager:GetEmptyPosNum(bag)
    if before < mostThings and room > before and QuestManager.IsDone() then noticed = nil end
end

-- He has seen the window where it is done, whoever has opened it.
HearEvents({ EEvent.UI_OnShow }, function(_, arguments)
    if isTaken and quest and quest.window ~= 0 and arguments[1] == quest.window then noticed = stage() end
end)

-- Whoever has fallen again and again on his way through a quest is led to easier prey until he is a level further.
local falls, mostFalls, returnsAt = 0, 3, 0 -- a level
local function countFall()
    if not isLed or prey or not isTaken or QuestManager.IsDone() then return end
    falls = falls + 1
    if falls == mostFalls then falls, returnsAt = 0, player().Level + 1 end
end
HearEvents({ EEvent.LuaDataClean, EEvent.MissionFinished }, function() falls, returnsAt = 0, 0 end)
local function isReady()
    local isTooWeak = player().Level < returnsAt and not isInDungeon()
    return QuestManager.IsOpen() and not isTooWeak and not Tutorial.LacksMeans(quest)
end

-- On with the current one. A window that he has closed opens again only when he asks for it.
local function lead()
    if not quest or not player() or player().Hp <= 0 then return end
    isLed, stoodSince, prey = true, 0, nil
    local person = QuestManager.Person()
    if person then return QuestManager.GoTo(person) end
    if not isReady() then return hunt() end
    if isInDungeon() and isWhereItIsDone() then
        XAutoFightManager.Sp().IsAutoFight = true -- which knows the way from group to group
        return
    end
    if quest.window ~= 0 then
        if noticed ~= stage() then Tutorial.ShowWindow(quest) end
        return
    end
    if quest.place == 0 then return end
    local action = quest.plant ~= 0 and PathEndActionType.PE_ACT_AUTO_CAIJI or PathEndActionType.PE_ACT_ATTACKMON
    leave(Vector3(quest.x, 0, quest.z), quest.place, action, quest.plant ~= 0 and quest.plant or quest.goalId)
end

-- After the last one. In dungeons he fights those who are there.
local function huntByHimself()
    if isInDungeon() then XAutoFightManager.Sp().IsAutoFight = true else hunt() end
end

-- He asks for it himself: what he was shown and hasn't done is shown again. After the last one he hunts, and where to is
-- then his own business.
function QuestManager.Go()
    isVisiting, noticed = false, nil
    if not quest then return huntByHimself() end
    goesOn = isTaken and not QuestManager.IsDone() and Tutorial.TeachAgain(quest.id)
    if not goesOn then lead() end
end

local function isWriting()
    local field = TextInput.Editing()
    return field ~= nil and not field.isSubmitted
end
-- A window is his to close, a question his to answer, a line his to write, and a story his to watch; until then he stays
-- where he is.
local function isOccupied()
    local windows = XUIManager.Sp()
    return watches or isWriting() or windows:IsShow(EUIPanel.eMessageBox) or windows:IsMiddleTaken()
end

-- The same without a tap of his, as soon as nothing else has his attention.
function QuestManager.GoOn()
    goesOn = isHeld or isVisiting or isOccupied() or Tutorial.AskForWeapon()
    if not goesOn then lead() end
end

-- What he reads or writes on his way holds him up, too, as long as nobody could strike him there.
local isOnWay, reads = false, false
local function isSafe()
    local earshot = 10 -- units
    return not XObjectManager.Sp():GetNearestMonster(earshot)
end
HearEvents({ EEvent.Show_AutoPath }, function(_, arguments) isOnWay = arguments[0] end)
local function followsCart() -- whoever does is sent on at once, however often he stops
    local escort = XDartTaskManager.Sp()
    return escort.isMeDarting and escort.isAutoDarting
end
local function hold()
    if not (isLed and isOnWay) or followsCart() then return end
    if not (isOccupied() and isSafe()) then return end
    reads = true
    player():SuspendFindPath()
    player():StopAutoMove()
end
HearEvents({ EEvent.UI_OnShow }, hold)

local function isFarFrom(goal)
    local near, here = 30, player().Position
    return XSceneManager.Sp().LoadedSceneId ~= goal.place or (here.x - goal.x) ^ 2 + (here.z - goal.z) ^ 2 > near ^ 2
end

-- Whoever digs, gathers or has begun his way home stays there: the events tell for how many seconds a bar runs.
local worksFor = 0
HearEvents({ EEvent.IsShowProgress, EEvent.Show_Gather, EEvent.Show_ReturnCity }, function(_, arguments)
    worksFor = arguments[0] and arguments[1] + 1 or 0
end)

-- Once a second. Whatever has stopped him on his way, such as a spell, he goes on after a while.
local patience = 6
function QuestManager.Step()
    local own = player()
    worksFor = math.max(0, worksFor - 1)
    if not own then return end
    noteRoom()
    local isTaught = XGuideManager.Sp():IsGuideUIShow()
    local isFree = own.Hp > 0 and worksFor == 0 and not isOccupied() and not isTaught
    if reads and (isFree or not isSafe()) then
        reads = false
        own:ResumeFindPath()
    end
    hold() -- he may have begun to write, or been put elsewhere and sent on from there
    if reads or isHeld or isVisiting then return end
    if goesOn and isFree then return QuestManager.GoOn() end
    if goesNext and isFree then
        goesNext = false
        if quest then lead() else huntByHimself() end
        return
    end
    if not isLed or not quest then return end
    -- To who waits for him, or to stronger prey. While he reads or writes, he goes on hunting here.
    if prey and isFree and isReady() then return QuestManager.Go() end
    if prey and isFree and prey.level ~= own.Level then return lead() end
    local fights = XAutoFightManager.Sp().IsAutoFight
    local target = quest.goal == slays and not QuestManager.IsDone() and not isInDungeon() and quest
    local goal = prey or target
    if fights and goal and own.Hp > 0 and isFarFrom(goal) then
        XAutoFightManager.Sp().IsAutoFight = false -- he got up elsewhere, and fights whatever is there
        return lead()
    end
    if fights and target and target.count == 1 then
        XAutoFightManager.Sp().FightMonsterID = target.goalId -- who may have been away, and is back
    end
    local isFighting = fights and not QuestManager.IsDone() or not fights and XMainPlayer.HasJustStruck()
    local isBusy = not isFree or isFighting or not XUIManager.Sp().IsMainUIShow
    local way = stoodAt and own.Position - stoodAt
    local stands = way and way.x * way.x + way.z * way.z < 0.01
    stoodAt, stoodSince = own.Position, stands and not isBusy and stoodSince + 1 or 0
    if stoodSince >= patience and noticed ~= stage() then lead() end
end
-- Who has fallen thinks first, before he runs back to what was stronger.
HearEvents({ EEvent.Quest_EmptyQuest, EEvent.Relive_RoleDead, EEvent.LuaDataClean }, function(event)
    if event == EEvent.Relive_RoleDead then countFall() end
    if reads then player():StopFindPath() end
    isLed, goesOn, goesNext, reads = false, false, false, false
end)

-- Quests lead him through a dungeon when he has gone there for one, or stands in its dungeon when he signs in.
local place
HearEvents({ EEvent.Scene_LoadDone }, function(_, arguments)
    local isNew, isFirst = place ~= arguments[0], place == nil
    place = arguments[0]
    if not isNew then return end -- his line broke, and he is back
    QuestManager.WhenKnown(function()
        isVisiting = isInDungeon() and not (isWhereItIsDone() and (isFirst or not QuestManager.IsDone()))
        if isWhereItIsDone() then noticed = nil end -- should he be thrown out, he is led back to the way in
        if isVisiting and player() then player():StopFindPath() end -- a way from before would lead out again
    end)
end)
HearEvents({ EEvent.LuaDataClean }, function() place = nil end)

-- He stands about in a dungeon, where he doesn't see his quests.
HearEvents({ EEvent.Fuben_AutoFight }, function()
    if not (isVisiting or isHeld or isOccupied() or XMainPlayer.HasJustStruck()) then lead() end
end)

HearEvents({ EEvent.StoryStart, EEvent.StoryEnd }, function(event) watches = event == EEvent.StoryStart end)

HearEvents({ EEvent.Quest_ForceStop }, function(_, arguments)
    isHeld = arguments[0]
    if isHeld then player():StopFindPath() end
end)
HearEvents({ EEvent.Quest_ExcuteQuest }, function() goOn() end)

-- --- Talking ---

local function take(isLedOn)
    Request("CQuestAcceptQuest", { nQid = quest.id })
    if isLedOn then agreed = quest.id end
end

local function handIn(person) Request("CQuestNpcTalk", { npcId = person, dialogId = quest.id }) end

-- What somebody says about it, and the answers to that: each a text and what it does. The last one is what most came for.
function QuestManager.Talk(person)
    if not QuestManager.IsOpen() then return end
    if person == QuestManager.Person() then noticed = stage() end
    local farewell = { Text(texts.farewell) }
    if not isTaken and person == quest.giver then
        if quest.goal == doesTalk and quest.taker == person then
            return Text(quest.ask), { farewell, { Text(texts.accept), function()
                take()
                handIn(person)
            end } }
        end
        return Text(quest.ask), { { Text(texts.notNow) }, { Text(texts.accept), function() take(true) end } }
    elseif isTaken and person == quest.taker then
        if QuestManager.IsDone() then
            return Text(quest.thanks), { farewell, { Text(texts.done), function() handIn(person) end } }
        end
        return Text(quest.remind), { farewell, { Text(texts.lead), QuestManager.Go } }
    end
end

HearEvents({ EEvent.NpcQuestStateChange }, function()
    if isTaken and quest and agreed == quest.id then
        agreed = nil
        local hasDoneIt = quest.goal > brings and QuestManager.IsDone() -- and needs no lesson
        if hasDoneIt or not Tutorial.Teach("taken", quest.id) then QuestManager.GoOn() end
    end
end)

-- A mark stands over whoever waits for the player.
HearEvents({ EEvent.Quest_NpcMissionState }, function(_, arguments)
    local person = arguments[0]
    person:SetNpcFuncHead(isKnown and person.KindIndex == QuestManager.Person() and "errand" or "")
end)
-- One more of what he shall bring: on to the next, or back.
local had = 0
HearEvents({ EEvent.LuaDataClean }, function() had = 0 end)
HearEvents({ EEvent.Bag_CountChange }, function()
    if not (isTaken and quest and quest.goal == brings) then return end
    SendEvent(EEvent.NpcQuestStateChange)
    local has = QuestManager.Count()
    if has > had and (isLed or QuestManager.IsDone()) then QuestManager.GoOn() end
    had = has
end)

-- --- What the client asks ---

function QuestManager.CIsMainQuestFinish(number) return isKnown and number <= last end
function QuestManager.CIsMagicActiveFinish() return false end -- nothing here holds any magic
function QuestManager.CGetQuestName(number)
    local row = Rows("XCfgQuest"):LuaGetConfig(number)
    return row and Text(row.name)
end

-- The guild's hall sends him to who has work.
function QuestManager.COpenGuildQuestUI()
    if not QuestManager.IsOpen() then
        return LuaStaticTools.Notice(ENotice_Type.ENoitce_Type_CenterTip, Text(texts.noGuildWork))
    end
    SendEvent(EEvent.UI_Destory, EUIPanel.eGuildUI)
    QuestManager.Go()
end

-- 1 lets the player gather it, 2 begins by itself.
function QuestManager.CIsHasQuestGather(plant)
    if not isTaken or not quest or quest.plant ~= plant or QuestManager.IsDone() then return 0 end
    return isLed and 2 or 1
end

-- The text that stands at the progress; 0 is the usual one.
function QuestManager.CFindQuestCaijiIndex(plant) return plant == 201 and texts.picksHerb or 0 end
