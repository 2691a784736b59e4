#include "client/world/entities/XMonster.h"

#include <algorithm>

#include "client/core/ask/OwnCharacter.h"
#include "client/core/ask/Places.h"
#include "client/world/entities/XMainPlayer.h"
#include "client/world/entities/XObjectManager.h"
#include "tables/tagMonsterType.h"
#include "tables/XCfgMonster.h"
#include "ui/EUIPanel.h"

namespace client {

namespace {

constexpr float bossHitInterval = 10; // seconds between two hits that a boss flinches at

const EntityKind<XMonster> g_monsters(tagEntityType::enMonster);

} // namespace

XMonster::XMonster(uint64_t id) : XCharacter(id) {
    EntityType = EBehaviourType::e_BehaviourType_Monster;
}

const XCfgMonster* XMonster::Row() const {
    return XCfgMonsterMgr::SP().GetConfig(ObjectId);
}

bool XMonster::IsBoss() const {
    const XCfgMonster* row = Row();
    return row && row->MonsterType() == tagMonsterType::Boss;
}

bool XMonster::OwnsLoot(const XGameObject& player) {
    const auto& monsters = XObjectManager::SP().GetEntityList(tagEntityType::enMonster);
    return ask::dungeonId() == 0 && std::ranges::any_of(monsters, [&](const auto& entry) {
               auto* monster = dynamic_cast<const XCharacter*>(entry.second.get());
               return monster && !monster->IsDead() && monster->VestHandel() == player.ID;
           });
}

void XMonster::HideAll(bool isHidden) {
    auto staysInSight = [](XGameObject& entity) {
        auto* monster = dynamic_cast<XMonster*>(&entity);
        return monster && (monster->IsBoss() || monster->Race() == offlinePlayer);
    };
    XObjectManager::SP().SetObjectActiveByEntityType(!isHidden, tagEntityType::enMonster, staysInSight);
}

void XMonster::SetRace(int race) {
    m_nRace = race;
    if (race == offlinePlayer)
        EntityType = EBehaviourType::e_BehaviourType_OtherPlayer;
}

// --- In and out of sight ---

bool XMonster::OnServerAppear(const SLogicEntityAppear& message) {
    SetRace(message.race);
    OfflineActorID = message.offlineActorId;
    if (message.nAux1)
        SetWeaponModelID(static_cast<uint32_t>(message.nAux1));
    const XCfgMonster* row = Row();
    MoveAnimSpeed = row && row->MoveAnimSpeed() != 0 ? row->MoveAnimSpeed() : 1;
    return XCharacter::OnServerAppear(message);
}

void XMonster::Appear() {
    XCharacter::Appear();
    if (MagicEquipId())
        Trigger(EAvatarEvent::evtMagicEquipId, MagicEquipId());
    Trigger(EAvatarEvent::evtGuildFlag, GetName(NamesType::GuildName));
}

void XMonster::DisAppear() {
    XCharacter::DisAppear();
    XMainPlayer::LetGoOf(*this, MonsterSelectEffect, true);
}

void XMonster::OnModelLoaded() {
    XCharacter::OnModelLoaded();
    if (!m_avatar)
        return; // whoever heard of it has destroyed it
    if (IsDead())
        SetVisible(false); // it died long ago
    HearTaps();
    const XCfgMonster* row = Row();
    if (!row)
        return;
    Trigger(EAvatarEvent::evtScale, Scale());
    if (row->WeaponShineEffectID())
        Trigger(EAvatarEvent::evtMonsterWeaponEffect, row->WeaponShineEffectID());
    WearEffects(*row);
    Trigger(EAvatarEvent::evtShowBlood, row->ShowBlood() == 1);
    Trigger(EAvatarEvent::evtBloodColor, row->BloodColor());
    if (XMainPlayer::IsTarget(*this) && !IsDead())
        ManualSelect();
    if (m_nRace == offlinePlayer)
        Trigger(EAvatarEvent::evtOfflineHead, true);
    Trigger(EAvatarEvent::evtShowName, row->ShowName() != 0);
    if (row->DropHpHeight())
        Trigger(EAvatarEvent::evtDropHpHeight, Position() + Vector3(0, row->DropHpHeight(), 0));
    DenyBeAttack = row->DenyBeAttack() != 0;
}

// Where it lies dead they are meant for what fell.
void XMonster::HearTaps() {
    if (m_avatar)
        m_avatar->AddBehaviourListener(EntityType, IsDead() ? nullptr : this);
}

// --- Its end. Bosses lie there until the server takes them away; others go while their body still sinks. ---

void XMonster::OnDeadEvent() {
    XMainPlayer::LetGoOf(*this, MonsterSelectEffect, false);
    MarkOwner(VestHandel(), false);
    Trigger(EAvatarEvent::evtShowBlood, false);
    Trigger(EAvatarEvent::evtShowName, false); // it would lie over the names of what falls
    HearTaps();
    if (m_avatar)
        m_avatar->IsSelect = false; // it won't hear that somebody else is chosen
    if (IsWaitRemove)
        return;
    Release();
    if (IsBoss())
        return;
    IsWaitRemove = true;
    if (!m_avatar)
        return;
    const XCfgMonster* row = Row();
    m_avatar->OnDead(row && row->DeadEffect() ? EDeadEffect::EDeadEffect_Sink : EDeadEffect::EDeadEffect_None);
}

// --- Who is touched becomes the main player's target ---

void XMonster::OnTouchDown(const Vector3&) {
    if (!m_avatar)
        return;
    m_avatar->IsSelect = true;
    Trigger(EAvatarEvent::evtSelect, this, IsBoss() ? BossSelectEffect : MonsterSelectEffect, true);
    const XCfgMonster* row = Row();
    bool hasWindow = row && (IsBoss() || m_nRace == offlinePlayer);
    if (hasWindow)
        OpenInfo(EUIPanel::eCreatureUI);
    else if (row && !IsDead())
        Trigger(EAvatarEvent::evtShowBlood, true);
    if ((!row || row->DenyAttackedByActor() != 1) && ID != ask::escortedCart())
        XMainPlayer::Take(*this, hasWindow);
}

void XMonster::ShowCreatureInfo(const Vector3&) {
    if (IsBoss())
        XMainPlayer::Take(*this);
    OpenInfo(EUIPanel::eCreatureUI);
}

void XMonster::OnCancelSelect() {
    XCharacter::OnCancelSelect();
    const XCfgMonster* row = Row();
    Trigger(EAvatarEvent::evtShowBlood, row && row->ShowBlood() == 1 && !IsDead());
    XMainPlayer::LetGo(false);
    if (m_avatar)
        m_avatar->IsSelect = false;
}

// --- What happens to it ---

void XMonster::BeHit() {
    bool isResting = m_avatar && m_avatar->Master() && m_avatar->Master()->CurAnimName == EAnimName::Idle;
    if (!IsBoss() || (isResting && CurrentTick > m_lastHitTime + bossHitInterval)) {
        TriggerAnimation(EAnimName::Hit, 1, false);
        TriggerAnimation(EAnimName::Idle, 1, true);
        m_lastHitTime = CurrentTick;
    }
    XCharacter::BeHit();
}

DESCRIBE(XMonster) {
    FIELD(MonsterSelectEffect);
    FIELD(BossSelectEffect);
    FIELD(DenyBeAttack);
    FIELD(OfflineActorID);
    PROPERTY(Race, Race, SetRace);
    METHOD(IsBoss);
}

} // namespace client
