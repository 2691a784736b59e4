/*
 * Plants and guild war statues look twice a second whether the main player is in range, and then
 * show him a button or send the request to gather. OnServerAppear decides from a game parameter
 * whether it is a statue, which changes range, name and who may use it. IsGathering and s_lapsesAt
 * are shared by all of them, so one request at a time is under way. The flag falls when the server
 * reports the end, or when a plant finds the time over.
 */
#include "client/world/entities/things/XGatherObject.h"

#include <algorithm>

#include "client/core/ask/Places.h"
#include "client/core/XEventManager.h"
#include "client/script/LuaCalls.h"
#include "client/toolbox/XUtil.h"
#include "client/world/entities/XMainPlayer.h"
#include "client/world/entities/XObjectManager.h"
#include "engine/objects/Frame.h"
#include "protocol/Skill.h"
#include "tables/XCfgGameParam.h"
#include "tables/XCfgMonster.h"

namespace client {

namespace {

constexpr int guildWarStatues = 114; // game parameter
constexpr float statueRange = 10;
constexpr double secondsBetweenChecks = 0.5, longestRequest = 10;
constexpr int gatherAtOnce = 2; // of the quests' answers

const EntityKind<XGatherObject> g_plants(tagEntityType::enGatherMonster);

} // namespace

XGatherObject::XGatherObject(uint64_t id) : XCharacter(id) {
    EntityType = EBehaviourType::e_BehaviourType_GatherObject;
}

XGatherObject* XGatherObject::GetByStaticId(int id) {
    return dynamic_cast<XGatherObject*>(XObjectManager::SP().FindInSight(tagEntityType::enGatherMonster, id));
}

// --- In sight ---

bool XGatherObject::OnServerAppear(const SLogicEntityAppear& message) {
    VestGuildID = message.offlineActorId;
    const XCfgGameParam* statues = XCfgGameParamMgr::SP().GetConfig(guildWarStatues);
    // The parameter's values are floats, so the number is converted before it is compared. Without
    // the row nothing is a statue.
    SetIsGuildWarMon(statues && std::ranges::count(statues->Value1(), static_cast<float>(ObjectId)) > 0);
    return XCharacter::OnServerAppear(message);
}

void XGatherObject::SetIsGuildWarMon(bool isStatue) {
    m_bIsGuildWarMon = isStatue;
    if (isStatue)
        Trigger(EAvatarEvent::evtShowName, true);
}

void XGatherObject::Appear() {
    XCharacter::Appear();
    // The mark belongs to one appearance: when the thing comes into sight again, it offers itself
    // anew.
    IsGathered = false;
    ShowBoard();
}

void XGatherObject::ShowBoard() {
    Trigger(EAvatarEvent::evtShowBlood, false);
    Trigger(EAvatarEvent::evtShadow, false);
    Trigger(EAvatarEvent::evtShowName, m_bIsGuildWarMon);
}

void XGatherObject::OnModelLoaded() {
    XCharacter::OnModelLoaded();
    if (!m_avatar)
        return; // whoever heard of it has destroyed it
    m_avatar->AddBehaviourListener(EntityType, this);
    const XCfgMonster* row = XCfgMonsterMgr::SP().GetConfig(ObjectId);
    if (!row)
        return;
    WearEffects(*row);
    // Appear may have triggered the same events before the listener was added above, so they are
    // repeated.
    ShowBoard();
}

void XGatherObject::OnDead() {
    XCharacter::OnDead();
    DisAppear();
}

void XGatherObject::AttachEffect(uint32_t effectId) {
    // Without an avatar or its master the effect is dropped, not kept for later.
    if (m_avatar && m_avatar->Master())
        m_avatar->Master()->AttachShow3dEffect(ESkeleton::eBottom, effectId, Vector3(0), Vector3(0));
}

void XGatherObject::DeleteEffect(uint32_t effectId) {
    if (m_avatar && m_avatar->Master())
        m_avatar->Master()->Hide3dEffect(effectId);
}

// --- Gathering ---

void XGatherObject::Breathe() {
    XCharacter::Breathe();
    double now = Frame::RealTime();
    if (now <= m_nextCheck)
        return;
    m_nextCheck = now + secondsBetweenChecks;
    // Any plant that breathes may clear the shared flag, not just the one that asked. A request at
    // 100 lapses at the first check after 110.
    if (IsGathering && now > s_lapsesAt)
        IsGathering = false;
    // Statues ignore IsGathered and go on offering themselves.
    if (!IsGathered || m_bIsGuildWarMon)
        OfferItself();
}

bool XGatherObject::IsOwnStatue() const {
    // 0 is no guild. Without the first test, a statue of nobody would count as their own for
    // players who have no guild. The main player must exist, which OfferItself has checked before.
    return VestGuildID != 0 && VestGuildID == XMainPlayer::Get()->DynamicAttrs().GetUInt(EPD::PROP_ACTOR_GUILD_ID);
}

// Statues of others stand open to everybody, all else only to those whose quest wants it.
void XGatherObject::OfferItself() {
    XMainPlayer* player = XMainPlayer::Get();
    float range = m_bIsGuildWarMon ? statueRange : GetClickDistance();
    if (!player || XUtil::CalcDistanceXZ(player->Position(), Position()) > range)
        return;
    // Below 1 no quest wants it, 2 means gather at once, and any other answer leads to the button.
    // A thing that is open without a quest therefore gets the button too.
    int wanted = lua::QuestManager::CIsHasQuestGather(ObjectId);
    bool isOpen = (m_bIsGuildWarMon && !IsOwnStatue()) || ask::isPvpScene();
    if (wanted < 1 && !isOpen)
        return;
    if (wanted != gatherAtOnce)
        return ShowButton(range);
    if (IsGathering)
        return;
    // Set before the request is sent, so that a second plant in range does not ask as well while
    // the answer is on its way.
    IsGathering = true;
    s_lapsesAt = Frame::RealTime() + longestRequest;
    SkillFunction::StartGather(ID);
    player->SetDir(XUtil::GetRotation(player->Position(), Position()));
}

void XGatherObject::ShowButton(float range) {
    SendEvent(EEvent::Statue_Show_GatherBtn, true, this, Position(), range);
}

float XGatherObject::GetClickDistance() const {
    constexpr float least = 0.5f;
    const XMainPlayer* player = XMainPlayer::Get();
    // Small radii would make it nearly impossible to reach: 0.1 and 0.2 give 0.3, which is raised
    // to 0.5.
    return std::max(least, Radius() + (player ? player->Radius() : 0));
}

void XGatherObject::OnTouchDown(const Vector3&) {
    XMainPlayer* player = XMainPlayer::Get();
    if (!player)
        return;
    float range = GetClickDistance();
    if (XUtil::CalcDistanceXZ(player->Position(), Position()) > range) {
        // The touch only brings him here. Once he is in range, the regular check in Breathe makes
        // the offer.
        player->GoWhenFree(Position());
    } else if (lua::QuestManager::CIsHasQuestGather(ObjectId) >= 1) {
        player->Rotato(Position());
        ShowButton(range);
    }
}

DESCRIBE(XGatherObject) {
    FIELD(IsGathering);
    FIELD(IsGathered);
    FIELD(VestGuildID);
    PROPERTY(IsGuildWarMon, IsGuildWarMon, SetIsGuildWarMon);
    METHOD(GetByStaticId);
    METHOD(AttachEffect);
    METHOD(DeleteEffect);
}

} // namespace client
