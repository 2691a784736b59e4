-- The player's team, as the server tells it. The client asks here, by the functions that begin with C. Windows hear
-- UpdateMyTeam when somebody has come or gone, and UpdateTeammateAttr when somebody fares better or worse.
TeamManager = {}

local offline, dead = 3, 4 -- states

local team, captain = 0, 0 -- by their numbers
local members = {}         -- as the server tells them
local byHandle = {}        -- their places there

local function own() return XLogicWorld.Sp().MainPlayer end

-- --- What the server says ---

HearServer("STeamTeamInfo", function(info)
    local isSame = info.teamId == team and #info.members == #members and info.captain == captain
    team, captain, members, byHandle = info.teamId, info.captain, {}, {}
    for i = 0, #info.members - 1 do
        local member = info.members[i]
        members[i + 1], byHandle[member.handle] = {
            actorId = member.actorId, handle = member.handle, name = member.name, job = member.job, gender = member.gender,
            level = member.level, circle = member.circle, hp = member.hp, maxHp = member.maxHp, power = member.fightPower,
            scene = member.sceneId, state = member.state,
        }, i + 1
    end
    SendEvent(isSame and EEvent.UpdateTeammateAttr or EEvent.UpdateMyTeam)
end)
HearServer("STeamInviteJoinTeam", function(who) XMsgManager.Instance():InviteJoinTeam(who.name) end)
HearServer("STeamApplyJoinTeam", function(who)
    XMsgManager.Instance():ApplyJoinTeam(who.actorId, who.name, who.level, who.circle)
end)

-- The tab has taken its title anew, without their number.
HearEvents({ EEvent.Activity_BtnState_Change }, function()
    if team > 0 then XEventManager.Sp():QueueEvent(EEvent.UpdateMyTeam, {}) end
end)

-- --- For windows ---

function TeamManager.Members() return members end
function TeamManager.IsOwn(member) return own() ~= nil and member.handle == own().ID end
function TeamManager.Leads(member) return member.actorId == captain end
function TeamManager.IsDead(member) return member.state == dead end
function TeamManager.IsAway(member) return own() ~= nil and member.state ~= offline and member.scene ~= XSceneManager.Sp().LoadedSceneId end

-- Players whom he sees and who aren't with him, the nearest first.
function TeamManager.Strangers()
    local list, players = {}, XObjectManager.Sp():GetPlayerInRace()
    for i = 0, #players - 1 do
        local player = players[i]
        if not byHandle[player.ID] then
            local way = player.Position - own().Position
            list[#list + 1] = { player = player, distance = way.x * way.x + way.z * way.z }
        end
    end
    table.sort(list, function(a, b) return a.distance < b.distance end)
    return list
end

-- --- What the client asks ---

function TeamManager.CGetTeamID() return team end
function TeamManager.CIsInTeam() return team > 0 end
function TeamManager.CGetTeamMemberCount() return #members end
function TeamManager.CIsHeInMyTeam(handle) return byHandle[handle] ~= nil end

-- The client takes any number but 0 for a yes.
function TeamManager.CGetCaptain()
    local leads = members[1] and TeamManager.IsOwn(members[1])
    return leads and captain or 0
end
function TeamManager.CGetCaptainHandle() return members[1] and members[1].handle end

local function info(member)
    return {
        m_actorID = member.actorId, m_handle = member.handle, m_name = member.name, m_job = member.job,
        m_gender = member.gender, m_level = member.level, m_circle = member.circle, m_hp = member.hp,
        m_maxhp = member.maxHp, m_fightPower = member.power, m_sceneID = member.scene, m_playState = member.state,
        m_teamMemberCount = #members, m_isPlayerInTeam = 1,
    }
end
function TeamManager.CGetTeammateInfo(actorId)
    for _, member in ipairs(members) do
        if member.actorId == actorId then return info(member) end
    end
end
function TeamManager.CGetTeamList()
    local list = {}
    for i, member in ipairs(members) do list[i] = info(member) end
    return list
end

-- Nobody looks for teams, or for a dungeon together.
function TeamManager.CIsTeamMatching() return false end
function TeamManager.CIsMateMatching() return false end
function TeamManager.CCurSelectFubenItemSceneId() return 0 end
function TeamManager.CCurSelectFubenItemSetNull() end
function TeamManager.CSetCoolDownTime() end

function TeamManager.CShirtPage(page) SendEvent(EEvent.UI_Show, EUIPanel.eTeamMainUI, page) end

-- --- What the client tells ---

-- Of everybody in sight, so whoever is no companion has to pass at once.
function TeamManager.CSetTeamMateAttrChange(handle, _, player)
    local place = byHandle[handle]
    if not place then return end
    local member = members[place]
    member.hp, member.maxHp, member.level = player.Hp, player.MaxHp, player.Level
    SendEvent(EEvent.UpdateTeammateAttr)
end

function TeamManager.CIsMeTeamMate(handle)
    if byHandle[handle] then SendEvent(EEvent.UpdateTeammateAttr) end
end

function TeamManager.CReSet()
    team, captain, members, byHandle = 0, 0, {}, {}
    SendEvent(EEvent.UpdateMyTeam)
end
