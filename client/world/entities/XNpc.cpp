#include "client/world/entities/XNpc.h"

#include "client/core/ask/OwnCharacter.h"
#include "client/core/Helper.h"
#include "client/presentation/audio/XAudioManager.h"
#include "client/toolbox/XUtil.h"
#include "client/ui/XUIManager.h"
#include "client/world/entities/XMainPlayer.h"
#include "client/world/entities/XObjectManager.h"
#include "engine/objects/Frame.h"
#include "tables/XCfgNpcData.h"
#include "ui/EUIPanel.h"

namespace client {

namespace {

constexpr float elbowRoom = 0.8f; // between two who talk
constexpr double secondsBetweenShows = 8;

const EntityKind<XNpc> g_people(tagEntityType::enNpc);

float DistanceToPlayer(const XGameObject& entity) {
    const XMainPlayer* player = XMainPlayer::Get();
    return player ? XUtil::CalcDistanceXZ(player->Position(), entity.Position())
                  : std::numeric_limits<float>::infinity();
}

const Answers g_distanceToNpc(ask::distanceToNpc, [](int npc) -> std::optional<float> {
    const XNpc* person = XNpc::GetByKindIndex(npc);
    return person ? std::optional(DistanceToPlayer(*person)) : std::nullopt;
});

} // namespace

XNpc::XNpc(uint64_t id) : XCharacter(id) {
    EntityType = EBehaviourType::e_BehaviourType_Npc;
    XEventManager::SP().AddHandler({this, &XNpc::OnUpdateHeadIcon}, {EEvent::NpcQuestStateChange});
}

XNpc::~XNpc() {
    XEventManager::SP().DelHandler({this, &XNpc::OnUpdateHeadIcon}, EEvent::NpcQuestStateChange);
}

XNpc* XNpc::GetByKindIndex(int kindIndex) {
    return dynamic_cast<XNpc*>(XObjectManager::SP().FindInSight(tagEntityType::enNpc, kindIndex));
}

// --- In sight ---

bool XNpc::OnServerAppear(const SLogicEntityAppear& message) {
    const XCfgNpcData* row = XCfgNpcDataMgr::SP().GetConfig(ObjectId);
    if (!row) {
        Helper::LogWarningFormat("get npc data config error,ID:{0}", ObjectId);
        return false;
    }
    isActorNpc = message.nAux2 == 1;
    SetNickName(std::string(row->NpcFuncName()));
    return XCharacter::OnServerAppear(message);
}

void XNpc::SetAppearData(const Value& data) {
    if (data.IsNone())
        return;
    const XCfgNpcData* row = XCfgNpcDataMgr::SP().GetConfig(KindIndex());
    if (!row) {
        Helper::LogWarningFormat("get npc data config error,ID:{0}", KindIndex());
        return;
    }
    constexpr int level = 50, hp = 100;
    SetName(std::string(row->name()));
    SetModel(EModelCtrlType::eModelCtrl_Original, row->modelid());
    Sex = 1;
    SetLevel(level);
    DynApply(EPD::PROP_CREATURE_MAXHP, hp);
    SetHp(hp);
    SetNickName("");
}

void XNpc::Appear() {
    XCharacter::Appear();
    if (!m_avatar)
        return;
    m_avatar->HeadIndex = KindIndex();
    Trigger(EAvatarEvent::evtGuildFlag, GetName(NamesType::GuildName));
    Trigger(EAvatarEvent::evtAchieveName, GetName(NamesType::AchieveName));
    SendEvent(EEvent::Quest_NpcMissionState, this);
    if (const XCfgNpcData* row = XCfgNpcDataMgr::SP().GetConfig(KindIndex()))
        WearEffects(row->BindId(), row->EffectId());
}

void XNpc::OnModelLoaded() {
    XCharacter::OnModelLoaded();
    if (!m_avatar)
        return; // whoever heard of it has destroyed him
    m_avatar->AddBehaviourListener(EntityType, this);
    if (const XCfgNpcData* row = XCfgNpcDataMgr::SP().GetConfig(KindIndex()))
        Trigger(EAvatarEvent::evtScale, row->modelSize());
}

void XNpc::Breathe() {
    XCharacter::Breathe();
    if (Frame::Time() - m_lastShow <= secondsBetweenShows)
        return;
    m_lastShow = Frame::Time();
    bool isResting = m_avatar && m_avatar->Master() && m_avatar->Master()->CurAnimName == EAnimName::Idle;
    TriggerAnimation(EAnimName::NPCSHOW, 1, !isResting);
    TriggerAnimation(EAnimName::Idle, 1, true);
}

void XNpc::SetTitleId(uint16_t title) {
    Trigger(EAvatarEvent::evtTitleName, std::to_string(title));
}

void XNpc::SetNpcFuncHead(const std::string& icon) {
    Trigger(EAvatarEvent::evtNpcFuncHead, icon);
}

// Quests decide what stands over his head.
void XNpc::OnUpdateHeadIcon(int, Arguments) {
    if (m_avatar)
        SendEvent(EEvent::Quest_NpcMissionState, this);
}

// --- Talking ---

void XNpc::SayVoice() {
    if (const XCfgNpcData* row = XCfgNpcDataMgr::SP().GetConfig(KindIndex()))
        SayQuestVoice(row->talkVoiceId());
}

void XNpc::SayQuestVoice(uint32_t id) {
    if (id == 0)
        return;
    Trigger(EAvatarEvent::evtNpcVoice, id);
    XAudioManager::SP().CurrLongAudioID = id;
}

void XNpc::FaceToMainPlayer() {
    m_preDirection = Direction();
    if (const XMainPlayer* player = XMainPlayer::Get())
        SetDir(XUtil::GetRotation(Position(), player->Position()));
}

void XNpc::RetrunFaceDirection() {
    SetDirection(m_preDirection);
}

float XNpc::GetClickDistance() const {
    const XMainPlayer* player = XMainPlayer::Get();
    return std::min(Define::GOOD_NPC_CLICK_DISTANCE, Radius() + (player ? player->Radius() : 0) + elbowRoom);
}

bool XNpc::isNpcCanShowDialog() const {
    return DistanceToPlayer(*this) <= GetClickDistance();
}

void XNpc::OnTouchDown(const Vector3&) {
    Trigger(EAvatarEvent::evtSelect, this, SelectEffect, true);
    XMainPlayer* player = XMainPlayer::Get();
    if (!player || XUIManager::SP().IsShow(EUIPanel::eNpcDialog))
        return;
    if (isNpcCanShowDialog())
        ClickNpcCallBack();
    else
        player->GoWhenFree(*this);
}

void XNpc::ClickNpcCallBack() {
    TriggerAnimation(EAnimName::Specialidle, 1, false);
    TriggerAnimation(EAnimName::Idle, 1, true);
    Trigger(EAvatarEvent::evtSelect, this, SelectEffect, true);
    XEventManager& events = XEventManager::SP();
    events.SendEvent(EEvent::Quest_EmptyNpc, KindIndex());
    events.SendEvent(EEvent::Quest_SetNpc, this);
    events.SendEvent(EEvent::Quest_NpcMissionState, this);
    if (isActorNpc)
        return LogicFunction::NPCTalk(ID, "");
    events.SendEvent(EEvent::UI_HideMainUI, true);
    if (!XUIManager::SP().IsShow(EUIPanel::eNpcDialog))
        events.SendEvent(EEvent::UI_Show, EUIPanel::eNpcDialog);
}

DESCRIBE(XNpc) {
    FIELD(isActorNpc);
    self.Property<&XNpc::KindIndex>("KindIndex");
    self.Property<&XNpc::Name>("NpcName");
    self.Property<&XNpc::isNpcCanShowDialog>("isNpcCanShowDialog");
    METHOD(GetByKindIndex);
    PROPERTY(TitleId, TitleId, SetTitleId);
    METHOD(SetNpcFuncHead);
    METHOD(SayVoice);
    METHOD(SayQuestVoice);
    METHOD(FaceToMainPlayer);
    METHOD(RetrunFaceDirection);
    METHOD(ClickNpcCallBack);
    self.Method<&XNpc::ClickNpcCallBack>("TriggerClickCallBack");
    FIELD(SelectEffect);
    METHOD(SetAppearData);
    // Which quests he has, the quests' own scripts decide.
    self.Property<&XNpc::NpcMissionState>("NpcMissionState");
    METHOD(initBaseMissionList);
    self.Function("checkReceiveMissionList", [](std::vector<uint32_t> quests, int) { return quests; });
    self.Function("missionReceiveCheck", [](uint32_t, int) { return true; });
}

} // namespace client
