-- What the player is asked to do. There is one errand so far: Ilse wants three Silver Herbs. Whoever signs in has yet to
-- hear of it.
QuestManager = {}

local ilse, herb, herbItem, wanted = 4, 201, 41010, 3
local fields, herbs = 2001, Vector3(40, 0, 28) -- where they grow
local toGather, toTalk = PathEndActionType.PE_ACT_AUTO_CAIJI, PathEndActionType.PE_ACT_TALKNPC

local isTaken, isDone = false, false
local function change(taken, done)
    isTaken, isDone = taken, done
    XEventManager.Sp():SendEvent(EEvent.NpcQuestStateChange, {})
end
XEventManager.Sp():AddHandler(function() change(false, false) end, { EEvent.MainPlayer_EnterGame })

local function player() return XLogicWorld.Sp().MainPlayer end
local function text(number) return XStringManager.Sp():GetString(number) end

local function leave(point, scene, action, id)
    local atTheEnd = PathEndAction()
    atTheEnd.m_nAction, atTheEnd.m_nID = action, id
    return player():LeaveFor(point, scene, atTheEnd)
end

-- --- The errand ---

local errand = {}
QuestManager.errand = errand

function errand.IsOpen() return isTaken and not isDone end
function errand.Count() return math.min(player():GetItmeCount(herbItem), wanted) end
function errand.Name() return text(617010) end
function errand.State() return (text(617011):gsub("{0}", errand.Count())) end
function errand.GoToHerbs() return leave(herbs, fields, toGather, herb) end

-- To a point in front of her, where one can talk.
function errand.GoToIlse()
    local place = XDBConfigManager.Sp():GetConfigManager("RefreshNpc"):LuaGetConfig(ilse)
    local facing, reach = math.rad(place.Rotation), 1.5
    local point = Vector3(place.Posx + reach * math.sin(facing), 0, place.Posy + reach * math.cos(facing))
    return leave(point, place.SceneId, toTalk, ilse)
end

-- What somebody says about it, and the answers to that: each a text and what it does. The last one is what most came for.
function errand.Talk(person)
    if person ~= ilse or isDone then return end
    if errand.Count() < wanted then
        return text(617014), { { text(617017) }, { text(617016), function()
            change(true, false)
            errand.GoToHerbs()
        end } }
    end
    return text(617015), { { text(617018), function()
        change(true, true)
        player():ShowFinishQuestEffect()
    end } }
end

-- A mark stands over whoever waits for the player.
XEventManager.Sp():AddHandler(function(_, arguments)
    local person = arguments[0]
    local waits = person.KindIndex == ilse and not isDone and (not isTaken or errand.Count() == wanted)
    person:SetNpcFuncHead(waits and "errand" or "")
end, { EEvent.Quest_NpcMissionState })
XEventManager.Sp():AddHandler(function()
    if errand.IsOpen() then XEventManager.Sp():SendEvent(EEvent.NpcQuestStateChange, {}) end
end, { EEvent.Bag_CountChange })

-- --- What the client asks ---

-- The guild's hall sends him to who has work.
function QuestManager.COpenGuildQuestUI()
    if isDone then return LuaStaticTools.Notice(ENotice_Type.ENoitce_Type_CenterTip, text(627031)) end
    XEventManager.Sp():SendEvent(EEvent.UI_Destory, { 5075 })
    if errand.IsOpen() and errand.Count() < wanted then errand.GoToHerbs() else errand.GoToIlse() end
end

-- 1 lets the player gather it, 2 would begin by itself.
function QuestManager.CIsHasQuestGather(plant)
    return plant == herb and errand.IsOpen() and errand.Count() < wanted and 1 or 0
end

-- The text that stands at the progress; 0 is the usual one.
function QuestManager.CFindQuestCaijiIndex(plant) return plant == herb and 617001 or 0 end
