#include "client/world/entities/XMainPlayer.h"

#include "client/app/LogicApp.h"
#include "client/app/LoginHandlerImpl.h"
#include "client/app/Turns.h"
#include "client/app/XLogicWorld.h"
#include "client/core/Helper.h"
#include "client/core/XEventManager.h"
#include "client/toolbox/XUtil.h"
#include "client/ui/XUIManager.h"
#include "client/world/entities/XObjectManager.h"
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
    ask::haltMainPlayer.AnswerWith([] { XMainPlayer::Get()->StopMove(); });
});
const Turn g_breathe(WorldFrame::XMainPlayer, [] { XMainPlayer::Get()->Breathe(); });
const Turn g_left(WorldLeft::XItemManager, [] { XMainPlayer::Get()->ItemManager().ClearAllData(); });

} // namespace

XMainPlayer::XMainPlayer() : XPlayer(0) {
    EntityType = EBehaviourType::e_BehaviourType_MainPlayer;
    ObjectType = tagEntityType::enMainPlayer;
    IsEnableHover = false;
    m_isMainPlayer = true;
    m_OperationSM = ask::newOperations(*this);
    m_ways = ask::newWays(*this);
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
    XEventManager::SP().SendEvent(EEvent::UI_Hide, EUIPanel::eCreatureUI);
    XEventManager::SP().SendEvent(EEvent::Hide_TargetUI, isGone);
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
    ChangeModel = false;
    SelectPkMode = 0;
    static_cast<XAttrMainPlayer&>(*this) = {};
    m_former.Clear();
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

void XMainPlayer::Destroy() {
    Helper::LogFormat("-----main player destroy: {0}", ID);
    m_bEntered = false;
    XPlayer::Destroy();
    IsWaitRemove = false; // no registry has him
}

void XMainPlayer::OnLevelLoaded(int levelId, int sceneType) {
    XPlayer::OnLevelLoaded(levelId, sceneType);
    AutoFightHandle = 0;
    AutoFightPos = {0, 0};
}

void XMainPlayer::OnModelLoaded() {
    XPlayer::OnModelLoaded();
    if (!m_avatar)
        return;
    m_avatar->ReAttachWeapon();
    m_avatar->SetXRayType(EXRayMatType::EXRayMatType_MainPlayer);
    if (!std::exchange(m_bEntered, true))
        XEventManager::SP().SendEvent(EEvent::MainPlayer_EnterGame);
    Trigger(EAvatarEvent::evtAttachMainCamera, 0);
}

void XMainPlayer::OnWeaponLoaded() {
    XPlayer::OnWeaponLoaded();
    if (m_avatar)
        m_avatar->SetWeaponXRayType(EXRayMatType::EXRayMatType_MainPlayerWeapon);
}

void XMainPlayer::StopMove() {
    if (!IsBeatBack && !IsBeatFly)
        XPlayer::StopMove();
}

void XMainPlayer::ForceSetPosition(const Vector3& pos, const Vector3& dir, bool) {
    XPlayer::ForceSetPosition(pos, dir, false);
    LastMovePos = {Position().x, 0, Position().z};
}

bool XMainPlayer::OnServerResRapidMove(float x, float z) {
    constexpr float near = 0.1f;
    if (!std::isfinite(x) || !std::isfinite(z))
        return true;
    if (std::abs(MoveTgtPos.x - x) < near && std::abs(MoveTgtPos.z - z) < near)
        return true;
    if (IsRapidMoving)
        MoveTgtPos = {x, ask::terrainHeight(x, z), z};
    else
        ForceSetPosition({x, 0, z}, Direction(), false);
    return true;
}

void XMainPlayer::onHPLost(int64_t lost) {
    if (lost > 0) {
        BeHit();
        FlyString(EFlyStringType::eLostHp, "-" + std::to_string(lost));
    } else if (lost < 0) {
        FlyString(EFlyStringType::eAddHp, "+" + std::to_string(-lost));
    }
}

// --- What he is told to do ---

bool XMainPlayer::AutoMoveTo(const Vector3& point) {
    return Operate(EStateEvent::evAutoMoveToPos, point);
}

bool XMainPlayer::AutoMoveTo(XGameObject& entity) {
    return Operate(EStateEvent::evAutoMoveToObj, &entity);
}

bool XMainPlayer::AutoMoveToPosCallBack(const Vector3& point, Callback<void()> arrived, Callback<void()> brokenOff) {
    return Operate(EStateEvent::evAutoMoveToPos, point, arrived, brokenOff);
}

bool XMainPlayer::KeyMove(const Vector2& direction) {
    return Operate(EStateEvent::evKeyMoveDir, direction);
}

bool XMainPlayer::NavigateKill(uint64_t target, const Vector3& position, Callback<void()> spell, bool charge,
                               Callback<void()> brokenOff) {
    return Operate(EStateEvent::evNavigateKill, target, position, spell, charge, brokenOff);
}

bool XMainPlayer::StopAutoMove() {
    Operate(EStateEvent::evStopAutoMove);
    StopMove();
    return true;
}

EStateId XMainPlayer::GetCurrentStateID() const {
    return m_OperationSM ? static_cast<EStateId>(m_OperationSM->CurrentState().ID) : EStateId::esMainPlayerNone;
}

bool XMainPlayer::ChangeState(EStateId state, Arguments args) {
    return m_OperationSM && m_OperationSM->TranslateToState(static_cast<int>(state), args);
}

// --- What shows on him ---

void XMainPlayer::OnQuitDig() {
    QuitDig();
    XEventManager::SP().SendEvent(EEvent::MiningTip, 0);
    XEventManager::SP().SendEvent(EEvent::ToDigMineTip, true);
    XEventManager::SP().SendEvent(EEvent::Show_Gather, false, 0.0f);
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
    XEventManager::SP().SendEvent(EEvent::Attr_GameMoney, this, GameMoney);
}

void XMainPlayer::SetRealMoney(int64_t amount) {
    if (amount == RealMoney)
        return;
    RealMoney = std::max<int64_t>(amount, 0);
    XEventManager::SP().SendEvent(EEvent::Attr_RealMoney, this, RealMoney);
    XEventManager::SP().SendEvent(EEvent::auction_RealMoney_Change, RealMoney);
}

void XMainPlayer::SetGuideFlag(int64_t flags) {
    m_DynamicAttrs.Set(EPD::PROP_ACTOR_GUIDE_FLAG, static_cast<uint32_t>(flags));
    m_DynamicAttrs.Set(EPD::PROP_ACTOR_GUIDE_FLAG2, static_cast<uint32_t>(flags >> 32));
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

DESCRIBE(XMainPlayer) {
    FIELD(TargetID);
    FIELD(TargetType);
    FIELD(AutoFightHandle);
    FIELD(AutoFightPos);
    FIELD(EscortTargetID);
    FIELD(EscortPosX);
    FIELD(EscortPosY);
    FIELD(LastMovePos);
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
    self.Property<&XMainPlayer::IsEnter>("IsEnter");
    self.Property<&XMainPlayer::Exp>("Exp");
    self.Property<&XMainPlayer::MaxExp>("MaxExp");
    self.Property<&XMainPlayer::BindCoin>("BindCoin");
    self.Property<&XMainPlayer::YuanBao>("YuanBao");
    self.Property<&XMainPlayer::Bind_YuanBao>("Bind_YuanBao");
    self.Property<&XMainPlayer::BattlePower>("BattlePower");
    self.Field<&XMainPlayer::SlotBottom>("TSlotBottom");
    self.Property<&XMainPlayer::Direction>("VDirection");
    METHOD(OnMainPlayerAppear);
}

} // namespace client
