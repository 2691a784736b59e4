#include "client/combat/autofight/XAutoFightManager.h"

#include "client/app/Turns.h"
#include "client/app/XLogicWorld.h"
#include "client/combat/casting/XSkillSpellManager.h"
#include "client/core/ask/Mounts.h"
#include "client/core/Forgets.h"
#include "client/core/Helper.h"
#include "client/core/XEventManager.h"
#include "client/world/entities/AutoFight.h"
#include "client/world/entities/things/XDropItem.h"
#include "client/world/entities/XMainPlayer.h"
#include "client/world/entities/XObjectManager.h"
#include "client/world/scene/joystick/XJoyStickManager.h"
#include "client/world/scene/joystick/XJoyStickUI.h"
#include "client/world/scene/XFuBenManger.h"
#include "client/world/scene/XMainPlayerAutoMove.h"
#include "client/world/scene/XSceneManager.h"
#include "engine/objects/Frame.h"
#include "engine/objects/Random.h"
#include "engine/phone/CrashReports.h"
#include "protocol/FuBen.h"
#include "protocol/Misc2.h"
#include "tables/XCfgMonster.h"

namespace client {

namespace {

constexpr double rest = 1; // seconds after something that he has done himself

const Turn g_made(WorldMade::XAutoFightManager, [] {
    XLogicWorld::SP().AutoFightManager = &XAutoFightManager::SP();
    ask::isAutoFighting.AnswerWith([] { return XAutoFightManager::SP().IsAutoFight(); });
    ask::startAutoFight.AnswerWith([](int monster) {
        XAutoFightManager::SP().SetIsAutoFight(true);
        XAutoFightManager::SP().SetFightMonsterID(monster);
    });
    ask::stopAutoFight.AnswerWith([] { XAutoFightManager::SP().SetIsAutoFight(false); });
    ask::noteAutoMove.AnswerWith([](bool isDone) { XAutoFightManager::SP().IsAutoMoveDone = isDone; });
    ask::noteOwnAction.AnswerWith([] { XAutoFightManager::SP().ActorActionTime = Frame::Time(); });
    ask::isItemNeed.AnswerWith([](const XDropItem& drop) { return XAutoFightManager::SP().isItemNeed(&drop); });
});
const Turn g_ready(WorldReady::XAutoFightManager, [] { XAutoFightManager::SP().Init(); });
const Turn g_step(AppTick::XAutoFightManager, [] { XAutoFightManager::SP().Breathe(); });
const Forgets g_left(Forgetting::Fight, [] { XAutoFightManager::SP().OnLeave(); });

const Hear<SFuBenRefreshBatch> g_batch([](const auto& message) {
    SendEvent(EEvent::Scene_BatchRefresh, message.sceneid, message.batch);
});

const Hear<SMisc2S2CSetActorAutoFight> g_chase([](const auto& message) {
    XMainPlayer* player = XMainPlayer::Get();
    if (!player || !std::isfinite(message.x) || !std::isfinite(message.z))
        return;
    player->AutoFightHandle = message.handle;
    player->AutoFightPos = {message.x, message.z};
});

} // namespace

void XAutoFightManager::Init() {
    ActorActionTime = Frame::Time();
    RegisterEvent();
    XJoyStickManager::SP().RegEvent([](Vector2) {
        if (SP().IsAutoFight())
            SP().IsAutoMoveDone = true;
    });
}

void XAutoFightManager::RegisterEvent() {
    XEventManager& events = XEventManager::SP();
    events.AddHandler(Unpacked(this, &XAutoFightManager::OnSceneChange), {EEvent::Secene_Change});
    events.AddHandler({this, &XAutoFightManager::OnSkills}, {EEvent::Skill_Init});
    events.AddHandler(Unpacked(this, &XAutoFightManager::OnBatch), {EEvent::Scene_BatchRefresh});
    events.AddHandler(Unpacked(this, &XAutoFightManager::OnDrop), {EEvent::DropItem_Appear});
    events.AddHandler(Unpacked(this, &XAutoFightManager::OnDropGone), {EEvent::DropItem_DisAppear});
    events.AddHandler(Unpacked(this, &XAutoFightManager::OnMoreRoom),
                      {EEvent::Setting_SetData, EEvent::Bag_DeleteItem});
    events.AddHandler({this, &XAutoFightManager::OnAttributes}, {EEvent::Main_PropHpMp});
}

void XAutoFightManager::UnRegisterEvent() {
    XEventManager& events = XEventManager::SP();
    events.DelHandler(Unpacked(this, &XAutoFightManager::OnSceneChange), EEvent::Secene_Change);
    events.DelHandler({this, &XAutoFightManager::OnSkills}, EEvent::Skill_Init);
}

int XAutoFightManager::getAutoFightEntityType() const {
    return static_cast<int>(XSkillSpellManager::EnemyKind());
}

// --- On and off ---

void XAutoFightManager::SetIsAutoFight(bool isOn) {
    constexpr float atOnce = 6; // units to the drops that he picks up first
    m_bIsAutoFight = isOn;
    SendEvent(EEvent::Battle_AutoFight, isOn);
    SendEvent(EEvent::Show_AutoFight, isOn);
    IsAutoMoveDone = isOn;
    m_skill = nullptr;
    if (isOn) {
        SetFightMonsterID(0);
        XSkillSpellManager::SP().IsSpell = true;
        ListDrops(atOnce, true);
        return;
    }
    m_drops.clear();
    m_bossSearch.Stop();
    if (XMainPlayer* player = XMainPlayer::Get())
        player->StopMove();
}

void XAutoFightManager::OnLeave() {
    m_pickUp.Stop();
    m_isPickingUp = false;
    if (m_bIsAutoFight)
        SetIsAutoFight(false);
}

void XAutoFightManager::OnSceneChange(int) {
    m_batch = 0;
    if (const XMainPlayer* player = XMainPlayer::Get())
        CrashReports::SetUser(player->ReportUserInfo());
}

void XAutoFightManager::OnBatch(int scene, int batch) {
    if (scene == XSceneManager::SP().LoadedSceneId)
        m_batch = batch;
}

// --- Steps ---

void XAutoFightManager::Breathe() {
    XMainPlayer* player = XMainPlayer::Get();
    if (!player || !MayAct(*player))
        return;
    try {
        Step(*player);
    } catch (const std::exception& error) {
        Helper::LogError(std::string("[WARN] Exception :  ") + error.what());
    }
}

bool XAutoFightManager::MayAct(const XMainPlayer& player) const {
    return m_bIsAutoFight && IsAutoMoveDone && !player.IsMoving() && !player.IsAboutToGo() &&
           !UIJoystick2::IsHolding() && Frame::Time() > ActorActionTime + rest && !ask::isGreetingMount();
}

void XAutoFightManager::Step(XMainPlayer& player) {
    if (GoToDrop(player) || m_isPickingUp)
        return;
    HuntOwner(player);
    if (Chase(player))
        return;
    bool hasPlace = XFuBenManger::SP().FubenId > 0 && TargetPosNew != Vector3(0);
    if ((hasPlace || player.EscortTargetID) && !LocalTarget(player) && !NearestSpawn(player)) {
        if (hasPlace && !XMainPlayerAutoMove::SP().m_isMoving)
            player.AutoMoveTo(TargetPosNew);
        if (player.EscortTargetID)
            return KeepNearCart(player);
    }
    Fight(player);
}

// Who fights other players wants a monster that belongs to one of them, and may go for him first.
void XAutoFightManager::HuntOwner(XMainPlayer& player) {
    constexpr int allies = 1, everybody = 2; // of XCfgPkMode
    int mode = player.SelectPkMode;
    XCharacter* enemy = mode ? LocalTarget(player) : nullptr;
    if (!enemy)
        return;
    auto letGo = [&player] {
        player.AutoFightHandle = 0;
        player.AutoFightPos = {0, 0};
    };
    if (!enemy->VestHandel()) {
        letGo();
        player.TargetID = enemy->ID;
        return;
    }
    auto* owner = XObjectManager::SP().GetObject<XPlayer>(enemy->VestHandel());
    if (!owner || owner == &player || enemy->VestName.empty())
        return;
    if (owner->IsDead()) {
        XMainPlayer::Take(*enemy, 0);
        letGo();
    } else if (mode == everybody || (mode == allies && !XSkillSpellManager::IsAlly(player, *owner))) {
        player.AutoFightHandle = owner->ID;
        player.AutoFightPos = {owner->Position().x, owner->Position().z};
    }
}

// To where somebody was seen whom he shall fight.
bool XAutoFightManager::Chase(XMainPlayer& player) {
    constexpr float near = 5;
    if (!player.AutoFightHandle || player.AutoFightPos == Vector2(0))
        return false;
    auto* enemy = XObjectManager::SP().GetObject<XCharacter>(player.AutoFightHandle);
    if (enemy && !enemy->IsDead() && enemy->Visible()) {
        player.TargetID = enemy->ID;
        StartFight(player, *enemy);
        return true;
    }
    if (enemy)
        player.TargetID = player.TargetType = 0;
    if (XMainPlayerAutoMove::SP().m_isMoving)
        return true;
    Vector3 place(player.AutoFightPos.x, 0, player.AutoFightPos.y);
    XSceneManager::SP().FixTerrainHeight(place);
    bool isThere = XUtil::CalcDistanceXZ(player.Position(), place) < near;
    player.AutoMoveTo(place);
    if (isThere) {
        player.AutoFightHandle = 0;
        player.AutoFightPos = {0, 0};
    }
    return true;
}

void XAutoFightManager::KeepNearCart(XMainPlayer& player) {
    constexpr float near = 8;
    constexpr int least = -3, below = 3; // units beside it
    const auto* cart = XObjectManager::SP().GetObject<XCharacter>(player.EscortTargetID);
    Vector3 place = cart ? cart->Position()
                         : Vector3(static_cast<float>(player.EscortPosX), 0, static_cast<float>(player.EscortPosY));
    if (XUtil::CalcDistanceXZ(player.Position(), place) > near)
        player.AutoMoveTo({place.x + static_cast<float>(Random::Range(least, below)), 0,
                           place.z + static_cast<float>(Random::Range(least, below))});
}

DESCRIBE(XAutoFightManager) {
    METHOD(Sp);
    METHOD(Init);
    METHOD(RegisterEvent);
    METHOD(UnRegisterEvent);
    METHOD(Breathe);
    PROPERTY(IsAutoFight, IsAutoFight, SetIsAutoFight);
    FIELD(IsAutoMoveDone);
    PROPERTY(FightMonsterID, FightMonsterID, SetFightMonsterID);
    FIELD(IsNeedAutoFindBoss);
    FIELD(ActorActionTime);
    FIELD(TargetPosNew);
    METHOD(getAutoFightEntityType);
    METHOD(isItemNeed);
    METHOD(isEnterDes);
    METHOD(OnTargetComplete);
    METHOD(AutoFightStopUntilPickUp);
}

} // namespace client
