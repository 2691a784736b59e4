#include "client/world/entities/XMainPlayer.h"

#include "client/app/LoginHandlerImpl.h"
#include "client/app/Turns.h"
#include "client/app/XLogicWorld.h"
#include "client/core/ask/Camera.h"
#include "client/core/ask/Ground.h"
#include "client/core/ask/OwnCharacter.h"
#include "client/core/ask/Sound.h"
#include "client/core/ask/Things.h"
#include "client/core/Forgets.h"
#include "client/core/Helper.h"
#include "client/core/XEventManager.h"
#include "client/items/OwnThings.h"
#include "client/items/XEquipManager.h"
#include "client/presentation/assets/X3dModel.h"
#include "client/presentation/audio/XAudioManager.h"
#include "client/script/LuaCalls.h"
#include "client/toolbox/GlobalData.h"
#include "client/toolbox/MobileUtil.h"
#include "client/ui/services/XIconTipManager.h"
#include "client/world/entities/AutoFight.h"
#include "client/world/entities/Makers.h"
#include "client/world/entities/Sight.h"
#include "client/world/entities/XObjectManager.h"
#include "engine/objects/Frame.h"
#include "protocol/Misc.h"
#include "tables/XCfgRefreshNpc.h"
#include "ui/EUIPanel.h"

namespace client {

namespace {

constexpr int levelUpSound = 20008, questSound = 20007;

// Whose gains are shown, by the item that stands for each.
struct Purse {
    int attribute;
    int item;
};
constexpr Purse purses[] = {
    {EPD::PROP_ACTOR_BIND_YUANBAO, 5417}, {EPD::PROP_ACTOR_COIN, 5418}, {EPD::PROP_ACTOR_YUANBAO, 5419}};

const Turn g_made(WorldMade::XMainPlayer, [] {
    XObjectManager::SP().SetMainPlayer(new XMainPlayer);
    Managers::Made([] { delete XMainPlayer::Get(); });
    XLogicWorld::SP().MainPlayer = XMainPlayer::Get();
    ask::mainPlayer.AnswerWith([]() -> std::optional<ask::MainPlayer> {
        XMainPlayer* player = XMainPlayer::Get();
        if (!player || !player->IsServerInit)
            return std::nullopt;
        return ask::MainPlayer{player->Position(), player->Circle(), player->Level()};
    });
    ask::ownItems.AnswerWith([] { return XMainPlayer::Get() ? &XMainPlayer::Get()->ItemManager() : nullptr; });
    ask::ownAttribute.AnswerWith([](int id) { return XMainPlayer::Get() ? XMainPlayer::Get()->DynGet(id) : 0; });
    ask::mainPlayerLogsIn.AnswerWith([] { XMainPlayer::Get()->OnLogin(); });
    ask::endMainPlayer.AnswerWith([] { XMainPlayer::Get()->Destroy(); });
    ask::showMainPlayer.AnswerWith([] {
        if (XMainPlayer* player = XMainPlayer::Get())
            player->SetVisible(true);
    });
    ask::haltMainPlayer.AnswerWith([] { XMainPlayer::Get()->Halt(); });
});
const Turn g_breathe(WorldFrame::XMainPlayer, [] { XMainPlayer::Get()->Breathe(); });
const Forgets g_left(Forgetting::Things, [] { XMainPlayer::Get()->ItemManager().ClearAllData(); });

} // namespace

XMainPlayer::XMainPlayer() : XPlayer(0) {
    EntityType = EBehaviourType::e_BehaviourType_MainPlayer;
    ObjectType = tagEntityType::enMainPlayer;
    IsEnableHover = false;
    m_isMainPlayer = true;
    m_operations = ask::newOperations(*this);
    m_ways = ask::newWays(*this);
    XEventManager& events = XEventManager::SP();
    events.AddHandler(Unpacked(this, &XMainPlayer::ShowGoal), {EEvent::Nav_TargetChange});
    events.AddHandler(Unpacked(this, &XMainPlayer::HideGoal), {EEvent::Nav_MoveEnd});
    events.AddHandler({this, [](int, Arguments) { CancelReturnToCity(); }}, {EEvent::AutoMove_Start});
}

XMainPlayer* XMainPlayer::Get() {
    return dynamic_cast<XMainPlayer*>(XObjectManager::SP().MainPlayer());
}

// --- Whom he has chosen ---

bool XMainPlayer::IsTarget(const XGameObject& entity) {
    return Get() && Get()->TargetID == entity.ID;
}

void XMainPlayer::Take(const XGameObject& entity, int type) {
    if (!Get())
        return;
    Get()->TargetID = entity.ID;
    Get()->TargetType = type;
}

void XMainPlayer::LetGo(bool isGone) {
    if (Get())
        Get()->TargetID = Get()->TargetType = 0;
    SendEvent(EEvent::UI_Hide, EUIPanel::eCreatureUI);
    SendEvent(EEvent::Hide_TargetUI, isGone);
}

bool XMainPlayer::LetGoOf(XGameObject& entity, uint32_t ring, bool isGone) {
    if (!IsTarget(entity))
        return false;
    entity.Trigger(EAvatarEvent::evtSelect, &entity, ring, false);
    LetGo(isGone);
    return true;
}

// --- His life ---

void XMainPlayer::OnLogin() {
    Destroy();
    Forget();
}

void XMainPlayer::Forget() {
    XPlayer::Forget();
    TargetID = AutoFightHandle = EscortTargetID = 0;
    TargetType = EscortPosX = EscortPosY = m_level = m_circle = 0;
    m_battlePower = 0;
    AutoFightPos = {0, 0};
    LastMovePos = Vector3(0);
    ForgetNextWalk();
    ChangeModel = false;
    SelectPkMode = 0;
    static_cast<XAttrMainPlayer&>(*this) = {};
    m_former.Clear();
    MountSkillList.clear();
    ChangeModelSkillList.clear();
    GlobalData::returnCityMsg = 0;
}

void XMainPlayer::OnMainPlayerAppear() {
    if (!m_bEntered)
        Appear();
    if (IsDead())
        Die(); // he signs in as he left
}

void XMainPlayer::InitBuffAndItem() {
    BuffOper().Clear();
    ItemManager().ClearAllData();
    ItemManager().IsInitBankData = false;
}

void XMainPlayer::Breathe() {
    XPlayer::Breathe();
    if (m_next && !IsSpelling())
        std::exchange(m_next, nullptr)();
    if (m_operations && IsServerInit)
        m_operations->Breathe();
}

void XMainPlayer::Destroy() {
    Helper::LogFormat("-----main player destroy: {0}", ID);
    m_bEntered = false;
    XPlayer::Destroy();
    IsWaitRemove = false; // no registry has him
}

void XMainPlayer::OnBeginLoadLevel(int levelId, int sceneType) {
    Operate(EStateEvent::evBeginLoadLevel, levelId, sceneType);
    SuspendFindPath();
}

void XMainPlayer::OnLevelLoaded(int levelId, int sceneType) {
    XPlayer::OnLevelLoaded(levelId, sceneType);
    Operate(EStateEvent::evLevelLoaded, levelId, sceneType);
    AutoFightHandle = 0;
    AutoFightPos = {0, 0};
}

void XMainPlayer::OnModelLoaded() {
    XPlayer::OnModelLoaded();
    if (!m_avatar)
        return;
    XEquipManager::SP().Init();
    m_avatar->SetTag("Player"); // boxes in places know him by that
    m_avatar->ReAttachWeapon();
    m_avatar->SetXRayType(EXRayMatType::EXRayMatType_MainPlayer);
    if (!std::exchange(m_bEntered, true)) {
        XIconTipManager::SP().Reset();
        SendEvent(EEvent::MainPlayer_EnterGame);
    }
    Trigger(EAvatarEvent::evtAttachMainCamera, 0);
}

// Quests may put a line over his head, where else his state has one.
void XMainPlayer::OnObjectHeadLoaded() {
    XPlayer::OnObjectHeadLoaded();
    bool isMarked = lua::QuestManager::CGetQuestState();
    if (std::exchange(m_hasQuestMark, isMarked) || isMarked)
        SetQuestState(isMarked, lua::QuestManager::CGetQuestStateIndex());
}

void XMainPlayer::OnWeaponLoaded() {
    XPlayer::OnWeaponLoaded();
    if (m_avatar)
        m_avatar->SetWeaponXRayType(EXRayMatType::EXRayMatType_MainPlayerWeapon);
}

// While he can't be seen, sounds are heard from where he was.
void XMainPlayer::SetVisible(bool visible) {
    XAudioManager::SP().AdjustListenerSlot(visible);
    XPlayer::SetVisible(visible);
}

void XMainPlayer::OnUseSkill() {
    Operate(EStateEvent::evAttack);
    LastSkillTime = Frame::RealTime();
}

void XMainPlayer::StopMove() {
    if (IsBeatBack || IsBeatFly)
        return;
    if (m_operations)
        m_operations->StopWalk(true);
    XPlayer::StopMove();
}

SceneObject* XMainPlayer::MainCameraPos() const {
    if (const X3dModel* mount = Avatar() ? Avatar()->MountModel() : nullptr)
        return mount->GetSkeleton(ESkeleton::eCameraBind);
    return m_MainCameraPos ? m_MainCameraPos.Get() : GetSkeleton(ESkeleton::eCameraBind);
}

void XMainPlayer::OnDead() {
    XPlayer::OnDead();
    Operate(EStateEvent::evHpZero);
}

void XMainPlayer::ForceSetPosition(const Vector3& pos, const Vector3& dir, bool) {
    XPlayer::ForceSetPosition(pos, dir, false);
    LastMovePos = {Position().x, 0, Position().z};
    ask::noteAutoMove(true);
    Operate(EStateEvent::evForceSetPosition);
}

bool XMainPlayer::OnServerResRapidMove(float x, float z) {
    constexpr float near = 0.1f;
    if (!std::isfinite(x) || !std::isfinite(z))
        return true;
    if (std::abs(MoveTgtPos.x - x) < near && std::abs(MoveTgtPos.z - z) < near)
        return true;
    if (IsRapidMoving)
        MoveTgtPos = {x, ask::exactHeight(x, z), z};
    else
        ForceSetPosition({x, 0, z}, Direction(), false);
    return true;
}

void XMainPlayer::SetPosition(const Vector3& position) {
    XPlayer::SetPosition(position);
    OnPosChange(false);
}

void XMainPlayer::OnPosChange(bool force) {
    if (MobileUtil::SceneSate != ESceneState::eSceneLoaded || !ask::hasScenery())
        return;
    MuCoord cell = MuCoord::Of(Position());
    PosChanged = std::exchange(m_lastUpdatedPoint, cell) != cell || force;
    if (!PosChanged)
        return;
    SendEvent(EEvent::MainPlayer_PosChanged, cell.x, cell.y);
    ask::moveScenery(cell);
}

void XMainPlayer::onHPLost(int64_t lost) {
    if (lost > 0) {
        CancelReturnToCity();
        BeHit();
        FlyString(EFlyStringType::eLostHp, "-" + std::to_string(lost));
    } else if (lost < 0) {
        FlyString(EFlyStringType::eAddHp, "+" + std::to_string(-lost));
    }
}

// --- What he is told to do ---

// A walk of his own ends the way that he was on. It ends first, since he may have arrived when the request returns.
bool XMainPlayer::AutoMoveTo(const Vector3& point) {
    StopFindPath();
    return Operate(EStateEvent::evAutoMoveToPos, point);
}

void XMainPlayer::GoWhenFree(const Vector3& point) {
    if (!AutoMoveTo(point) && IsSpelling())
        m_next = [this, point] { AutoMoveTo(point); };
}

void XMainPlayer::GoWhenFree(XGameObject& entity) {
    if (!AutoMoveTo(entity) && IsSpelling())
        m_next = {&entity, [this, &entity] { AutoMoveTo(entity); }};
}

bool XMainPlayer::AutoMoveTo(XGameObject& entity) {
    StopFindPath();
    return Operate(EStateEvent::evAutoMoveToObj, &entity);
}

bool XMainPlayer::AutoMoveToPosCallBack(const Vector3& point, Callback<void()> arrived, Callback<void()> brokenOff) {
    constexpr float near = 0.5f;
    StopFindPath();
    if (glm::distance(Position(), point) > near)
        return Operate(EStateEvent::evAutoMoveToPos, point, arrived, brokenOff);
    StopAutoMove();
    arrived();
    return true;
}

bool XMainPlayer::KeyMove(const Vector2& direction) {
    bool isNew = GetCurrentStateID() != EStateId::esKeyMove;
    if (direction != Vector2(0)) {
        GlobalData::isFindTreasure = false;
        CancelReturnToCity();
        SendEvent(EEvent::Quest_EmptyQuest);
    } else if (isNew) {
        return false; // he isn't led by the stick
    }
    if (!Operate(EStateEvent::evKeyMoveDir, direction))
        return false;
    if (isNew)
        StopFindPath();
    return true;
}

bool XMainPlayer::NavigateTo(const NavigateInfo& info) {
    return Operate(EStateEvent::evNavigateTo, info);
}

void XMainPlayer::StartJump() {
    Jump({this, [this] { JumpOver(); }});
}

bool XMainPlayer::NavigateKill(uint64_t target, const Vector3& position, Callback<void()> spell, bool charge,
                               Callback<void()> brokenOff) {
    return Operate(EStateEvent::evNavigateKill, target, position, spell, charge, brokenOff);
}

bool XMainPlayer::StopAutoMove() {
    Operate(EStateEvent::evStopAutoMove);
    StopMove();
    return !IsBeatBack && !IsBeatFly;
}

void XMainPlayer::Halt() {
    if (m_operations)
        m_operations->StopWalk(false);
    SendEvent(EEvent::ResetJoyStick);
    Operate(EStateEvent::evStopAutoMove); // he may be waiting for another place
    StopFindPath();
}

void XMainPlayer::OnObjectAppear(XGameObject& entity) {
    Operate(EStateEvent::evObjectAppear, entity.ObjectType, &entity);
}

EStateId XMainPlayer::GetCurrentStateID() const {
    return m_operations ? m_operations->CurrentState() : EStateId::esMainPlayerNone;
}

bool XMainPlayer::ChangeState(EStateId state, Arguments args) {
    return m_operations && m_operations->ChangeState(state, args);
}

void XMainPlayer::CancelReturnToCity() {
    if (GlobalData::returnCityMsg == 0)
        return;
    MiscFunction::LoadProgressDialogFail(std::exchange(GlobalData::returnCityMsg, 0));
    SendEvent(EEvent::Show_ReturnCity, false, 0.0f);
}

void XMainPlayer::ShowGoal(const Vector3& point) {
    if (m_avatar)
        m_avatar->SetMoveTarget(EMoveTarget_Type::EMoveTarget_Pos, nullptr, point);
}

void XMainPlayer::HideGoal() {
    if (m_avatar)
        m_avatar->CancelMoveTarget();
}

// --- What shows on him ---

void XMainPlayer::OnQuitDig() {
    QuitDig();
    SendEvent(EEvent::MiningTip, 0);
    SendEvent(EEvent::ToDigMineTip, true);
    SendEvent(EEvent::Show_Gather, false, 0.0f);
}

void XMainPlayer::ShowFinishQuestEffect() {
    ask::playSound(questSound);
    Trigger(EAvatarEvent::evtQuestEffect);
}

std::string XMainPlayer::ReportUserInfo() const {
    return FormatText("{0};{1}", LoginHandlerImpl::SP().ActorID, Level());
}

// --- The account ---

void XMainPlayer::SetGameMoney(int64_t amount) {
    if (amount == GameMoney)
        return;
    GameMoney = std::max<int64_t>(amount, 0);
    SendEvent(EEvent::Attr_GameMoney, this, GameMoney);
}

void XMainPlayer::SetRealMoney(int64_t amount) {
    if (amount == RealMoney)
        return;
    RealMoney = std::max<int64_t>(amount, 0);
    SendEvent(EEvent::Attr_RealMoney, this, RealMoney);
    SendEvent(EEvent::auction_RealMoney_Change, RealMoney);
}

void XMainPlayer::SetGuideFlag(int64_t flags) {
    m_DynamicAttrs.Set(EPD::PROP_ACTOR_GUIDE_FLAG, static_cast<uint32_t>(flags));
    m_DynamicAttrs.Set(EPD::PROP_ACTOR_GUIDE_FLAG2, static_cast<uint32_t>(flags >> 32));
}

// --- His ways ---

bool XMainPlayer::LeaveFor(const Vector3& target, int sceneId, const PathEndAction& action) {
    return m_ways && m_ways->LeaveFor(target, sceneId, action);
}

void XMainPlayer::GoHisOwnWay() {
    ask::stopAutoFight();
    SendEvent(EEvent::Quest_EmptyQuest);
    ForgetNextWalk(); // both would go on wherever he is put
    StopFindPath();
}

bool XMainPlayer::GoHisOwnWay(const Vector3& target, int sceneId, const PathEndAction& action) {
    GoHisOwnWay();
    if (LeaveFor(target, sceneId, action))
        return true;
    if (!IsSpelling())
        return false;
    m_next = [this, target, sceneId, action] { LeaveFor(target, sceneId, action); };
    return true;
}

bool XMainPlayer::LeaveToTalk(int person) {
    const XCfgRefreshNpc* stand = XCfgRefreshNpcMgr::SP().GetConfig(person);
    if (!stand) {
        Helper::LogWarningFormat("get refresh npc config error,ID:{0}", person);
        return false;
    }
    constexpr float before = 1.5f; // or the two would stand in one another
    Vector3 facing = FromEuler({0, stand->Rotation(), 0}) * Vector3(0, 0, 1);
    return GoHisOwnWay(Vector3(stand->Posx(), 0, stand->Posy()) + facing * before, stand->SceneId(),
                       {.m_nID = person, .m_nAction = PathEndActionType::PE_ACT_TALKNPC});
}

// For scripts, which may have nothing to do there.
bool XMainPlayer::SendTo(const Vector3& target, int sceneId, const Value& action) {
    return LeaveFor(target, sceneId, action.To<PathEndAction>().value_or(PathEndAction()));
}

bool XMainPlayer::FindPathTo(const Vector3& target, Callback<void()> arrived) {
    return m_ways && m_ways->FindPathTo(target, std::move(arrived));
}

void XMainPlayer::StopFindPath() {
    if (m_ways)
        m_ways->StopFindPath();
}

void XMainPlayer::FindPathDone() {
    if (m_ways)
        m_ways->FindPathDone();
}

void XMainPlayer::SuspendFindPath() {
    if (m_ways)
        m_ways->SuspendFindPath();
}

void XMainPlayer::ResumeFindPath() {
    if (m_ways)
        m_ways->ResumeFindPath();
}

void XMainPlayer::TelePort() {
    if (m_ways)
        m_ways->TelePort();
}

PathLocation XMainPlayer::Location() const {
    return m_ways ? m_ways->Location() : PathLocation();
}

// --- Attributes ---

void XMainPlayer::UpdateDynAttrs(XDynamicAttrMgr& changes) {
    const XDynamicAttrMgr::Attributes& own = m_DynamicAttrs.AllAttr();
    m_former.Clear();
    for (const auto& [id, value] : changes.AllAttr()) {
        if (auto former = own.find(id); m_bEntered && former != own.end())
            m_former.Set(id, former->second);
    }
    XPlayer::UpdateDynAttrs(changes);
    for (const Purse& purse : purses) {
        if (int gain = changes.Has(purse.attribute) ? Gained(purse.attribute) : 0; gain > 0)
            ask::promptGain(purse.item, gain);
    }
}

int XMainPlayer::Gained(int attribute) const {
    auto former = m_former.AllAttr().find(attribute);
    if (former == m_former.AllAttr().end())
        return 0;
    int64_t gain = m_DynamicAttrs.AllAttr().at(attribute).Integer().value_or(0) - former->second.Integer().value_or(0);
    return static_cast<int>(std::clamp<int64_t>(gain, INT32_MIN, INT32_MAX));
}

bool XMainPlayer::ApplyAttribute(int id) {
    XEventManager& events = XEventManager::SP();
    switch (id) {
    case EPD::PROP_ENTITY_SIZE:
        SetModelSize(m_DynamicAttrs.GetFloat(id));
        return true;
    case EPD::PROP_CREATURE_LEVEL:
        LoginHandlerImpl::SP().ActorLevel = Level();
        if (std::exchange(m_level, Level()) != Level() && m_bEntered) {
            ask::playSound(levelUpSound);
            ask::shakeForLevel();
            Trigger(EAvatarEvent::evtUpdateLevel, Level());
        }
        return true;
    case EPD::PROP_ACTOR_CIRCLE:
        if (std::exchange(m_circle, Circle()) == Circle())
            return true;
        events.SendEvent(EEvent::Attr_Circle, this, Circle());
        if (m_bEntered) // not for what he had before
            events.SendEvent(EEvent::UI_Show, EUIPanel::eZhuanzhiFinishUI);
        return true;
    case EPD::PROP_ACTOR_BATTLE_POWER:
        if (std::exchange(m_battlePower, BattlePower()) != BattlePower())
            events.SendEvent(EEvent::UpdateBattlePower, BattlePower());
        return true;
    case EPD::PROP_ACTOR_EXP:
    case EPD::PROP_ACTOR_EXP2:
    case EPD::PROP_ACTOR_MAX_EXP:
    case EPD::PROP_ACTOR_MAX_EXP2:
        events.SendEvent(EEvent::Attr_Exp, this, static_cast<uint64_t>(Exp()), static_cast<uint64_t>(MaxExp()));
        return true;
    case EPD::PROP_ACTOR_BIND_COIN:
    case EPD::PROP_ACTOR_COIN:
    case EPD::PROP_ACTOR_YUANBAO:
    case EPD::PROP_ACTOR_BIND_YUANBAO:
        return true; // windows read them
    default:
        return XPlayer::ApplyAttribute(id);
    }
}

DESCRIBE_ENUM(PathEndActionType) {
    MEMBER(PE_ACT_NONE);
    MEMBER(PE_ACT_PICKITEM);
    MEMBER(PE_ACT_TALKNPC);
    MEMBER(PE_ACT_ATTACKMON);
    MEMBER(PE_ACT_TALKNPC_OR_ATTACKMON);
    MEMBER(PE_ACT_AUTO_FIGHT);
    MEMBER(PE_ACT_AUTO_MINE);
    MEMBER(PE_ACT_FIGHT_AND_PICKUP);
    MEMBER(PE_ACT_SHOW_ENTRANCE);
    MEMBER(PE_ACT_MOUNT_AND_ATTACKMON);
    MEMBER(PE_ACT_AUTO_CAIJI);
    MEMBER(PE_ACT_SEND_EVENT);
}

DESCRIBE(PathEndAction) {
    self.Constructor<>();
    FIELD(m_nTargetRecog);
    FIELD(m_nID);
    FIELD(m_nAction);
}

DESCRIBE(PathLocation) {
    FIELD(bFindPathing);
    FIELD(bPathSuspended);
    FIELD(nAcrossLocationMapID);
    FIELD(LocationPos);
    FIELD(AcrossLocationPos);
    FIELD(ArrivedAction);
    self.Property<&PathLocation::isAcrossPath>("isAcrossPath");
}

DESCRIBE(NavigateInfo) {
    self.Constructor<uint32_t, int, int, Vector3>();
    self.Constructor<uint32_t, Vector3>();
    FIELD(expectSceneId);
    FIELD(expectObjectType);
    FIELD(expectObjectId);
    FIELD(expectPos);
    FIELD(IsPos);
}

DESCRIBE(XMainPlayer) {
    FIELD(TargetID);
    FIELD(TargetType);
    FIELD(AutoFightHandle);
    FIELD(AutoFightPos);
    FIELD(EscortTargetID);
    FIELD(EscortPosX);
    FIELD(EscortPosY);
    FIELD(LastMovePos);
    FIELD(PosChanged);
    self.Field<&XMainPlayer::GameMoney, &XMainPlayer::SetGameMoney>("GameMoney");
    self.Field<&XMainPlayer::RealMoney, &XMainPlayer::SetRealMoney>("RealMoney");
    self.Field<&XMainPlayer::Power, &XMainPlayer::Note<&XAttrMainPlayer::Power, EEvent::Attr_Power>>("Power");
    constexpr int pills = EEvent::CharInfo_UpdateLingDan;
    self.Field<&XMainPlayer::WuLi, &XMainPlayer::Note<&XAttrMainPlayer::WuLi, pills>>("WuLi");
    self.Field<&XMainPlayer::LingQiao, &XMainPlayer::Note<&XAttrMainPlayer::LingQiao, pills>>("LingQiao");
    self.Field<&XMainPlayer::TiZhi, &XMainPlayer::Note<&XAttrMainPlayer::TiZhi, pills>>("TiZhi");
    self.Field<&XMainPlayer::ShuFa, &XMainPlayer::Note<&XAttrMainPlayer::ShuFa, pills>>("ShuFa");
    FIELD(BagSize);
    FIELD(BankSize);
    FIELD(FightRemain);
    FIELD(BattlePos);
    FIELD(HealthBuyCount);
    FIELD(VIPLevel);
    FIELD(EatFoodCount);
    FIELD(ShengWangValue);
    FIELD(TotalShengWangValue);
    FIELD(VipAward);
    FIELD(DayPeiYangCount);
    FIELD(GuildId);
    FIELD(Recharge).amount = true;
    FIELD(ChargeGiftBagState);
    FIELD(OtherPlayer);
    FIELD(NpcSelectedMarkObj);
    PROPERTY(MainCameraPos, MainCameraPos, SetMainCameraPos);
    FIELD(CacheSceneInitPos);
    FIELD(CacheSceneInitDir);
    FIELD(IsInSubScene);
    FIELD(SrcSubSceneID);
    FIELD(SrcSceneType);
    FIELD(ChangeModel);
    self.Property<&XMainPlayer::NeiGong>("NeiGong");
    self.Property<&XMainPlayer::GuideFlag, &XMainPlayer::SetGuideFlag>("GuideFlag");
    METHOD(OnQuitDig);
    METHOD(ShowFinishQuestEffect);
    METHOD(SetQuestState);
    METHOD(ReportUserInfo);
    METHOD(Gained);
    FIELD(MountSkillList);
    FIELD(ChangeModelSkillList);
    self.Function("HasJustStruck", [] {
        constexpr double longestPause = 3; // between two blows of one fight
        return Get() && Frame::RealTime() - Get()->LastSkillTime <= longestPause;
    });
    self.Property<&XMainPlayer::IsEnter>("IsEnter");
    self.Property<&XMainPlayer::Exp>("Exp");
    self.Property<&XMainPlayer::MaxExp>("MaxExp");
    self.Property<&XMainPlayer::Coin>("Coin");
    self.Property<&XMainPlayer::BindCoin>("BindCoin");
    self.Property<&XMainPlayer::YuanBao>("YuanBao");
    self.Property<&XMainPlayer::Bind_YuanBao>("Bind_YuanBao");
    self.Property<&XMainPlayer::BattlePower>("BattlePower");
    FIELD(BattleValue);
    self.Field<&XMainPlayer::SlotBottom>("TSlotBottom");
    self.Property<&XMainPlayer::Direction>("VDirection");
    METHOD(OnMainPlayerAppear);
    self.Method<static_cast<bool (XMainPlayer::*)(const Vector3&)>(&XMainPlayer::AutoMoveTo)>("AutoMoveTo");
    self.Method<static_cast<bool (XMainPlayer::*)(XGameObject&)>(&XMainPlayer::AutoMoveTo)>("AutoMoveTo");
    self.Method<static_cast<bool (XMainPlayer::*)(const Vector3&, Callback<void()>)>(
        &XMainPlayer::AutoMoveToPosCallBack)>("AutoMoveToPosCallBack");
    METHOD(KeyMove);
    METHOD(NavigateTo);
    OVERLOAD(NavigateKill, bool(XMainPlayer::*)(uint64_t, const Vector3&, Callback<void()>, bool));
    METHOD(StopAutoMove);
    METHOD(StartJump);
    METHOD(GetCurrentStateID);
    self.Method<&XMainPlayer::GetCurrentBehaviourStateID>("GetCurrentBeHaviourState");
    METHOD(ChangeState);
    self.Method<&XMainPlayer::SendTo>("LeaveFor");
    OVERLOAD(GoHisOwnWay, bool(XMainPlayer::*)(const Vector3&, int, const PathEndAction&));
    METHOD(FindPathTo);
    METHOD(StopFindPath);
    METHOD(FindPathDone);
    METHOD(SuspendFindPath);
    METHOD(ResumeFindPath);
    METHOD(TelePort);
    self.Property<&XMainPlayer::Location>("m_PathLocation");
    METHOD(OnPosChange);
}

} // namespace client
