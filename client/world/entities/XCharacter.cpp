#include "client/world/entities/XCharacter.h"

#include "client/app/XLogicWorld.h"
#include "client/core/ask/Places.h"
#include "client/core/Helper.h"
#include "client/core/XEventManager.h"
#include "client/resources/start/AppLoader.h"
#include "client/toolbox/GlobalData.h"
#include "client/world/entities/XMonster.h"
#include "client/world/entities/XObjectManager.h"
#include "client/world/entities/XPlayer.h"
#include "engine/objects/Frame.h"
#include "tables/XCfgGameParam.h"
#include "tables/XCfgMonster.h"
#include "tables/XCfgPeakOtherCfg.h"
#include "ui/EUIPanel.h"

namespace client {

namespace {

constexpr int lootRanges = 112; // game parameter: by what is worn
constexpr float lootRangeUnit = 10000;
constexpr int transformedText = 13537, escortText = 13536; // over the head
constexpr uint32_t hitEffect = 300002;
constexpr int firstDiggingTool = 1011; // and 100 more for each class
constexpr int waitingEffects = 10;

// No window about others opens there.
bool IsInPeakArena() {
    const auto& arenas = XCfgPeakOtherCfgMgr::SP().Rows();
    return arenas.begin() != arenas.end() && (*arenas.begin()).SceneId() == XLogicWorld::SP().LastSceneID;
}

// From 0 to the most that is possible, as far as that is known.
template <class T>
T Within(T value, T most) {
    return value < 1 ? 0 : most >= 1 ? std::min(value, most) : value;
}

} // namespace

XCharacter::XCharacter(uint64_t id) : XGameObject(id), CharacterSkills(*this) {
    m_BehaviourSM = std::make_unique<XStateMachince>(std::make_unique<XCharStateIdle>(*this));
    m_BehaviourSM->RegState(std::make_unique<XCharStateSit>(*this));
    m_BehaviourSM->RegState(std::make_unique<XCharStateDead>(*this));
    m_BehaviourSM->RegState(std::make_unique<XCharStateFight>(*this));
    m_BehaviourSM->RegState(std::make_unique<XCharStateMove>(*this));
    m_speed = DEFAULT_RUN_SPEED;
}

bool XCharacter::IsActor() const {
    return EntityType == EBehaviourType::e_BehaviourType_MainPlayer ||
           EntityType == EBehaviourType::e_BehaviourType_OtherPlayer;
}

EStateId XCharacter::GetCurrentBehaviourStateID() const {
    return static_cast<EStateId>(m_BehaviourSM->CurrentState().ID);
}

// --- His life ---

bool XCharacter::OnServerAppear(const SLogicEntityAppear& message) {
    bool isPlayer = ObjectType == tagEntityType::enActor || ObjectType == tagEntityType::enNewHumanoid;
    if (!isPlayer) // they are all of one size
        SetScale(m_DynamicAttrs.GetFloat(EPD::PROP_ENTITY_SIZE));
    IsServerInit = true;
    CurrentTick = Frame::Time();
    SetSpeed(m_DynamicAttrs.GetFloat(EPD::PROP_CREATURE_MOVEONESLOTTIME));
    for (const auto& buff : message.buffs)
        m_buffs->AddBuff(buff.buffId, buff.resetTime, 1);
    PushOnTerrain();
    if (IsDead())
        Die(); // he lies there already
    return true;
}

void XCharacter::OnServerAppeared(const SLogicEntityAppear& message) {
    for (const auto& effect : message.effects) {
        SLogicAddEffect told;
        told.skillType = effect.effectType;
        told.effectId = effect.effectId;
        told.leftTime = static_cast<uint32_t>(effect.leftTime);
        told.bindskeleton = effect.effectBind;
        Trigger(EAvatarEvent::evtBuffEffect, told);
    }
    if (GetEntiteServerState(tagEntityState::esStateSing))
        StartProduct();
}

void XCharacter::OnServerReappear(const SLogicEntityAppear& message) {
    CurrentTick = Frame::Time();
    ForceSetPosition({message.posX, 0, message.posY}, {0, message.dir, 0}, true);
    if (GetEntiteServerState(tagEntityState::esStateSing))
        StartProduct();
    else
        QuitProduct();
    ComeBack();
}

void XCharacter::Appear() {
    XGameObject::Appear();
    Trigger(EAvatarEvent::evtTitle, m_title);
    Trigger(EAvatarEvent::evtNickName, NickName());
    Trigger(EAvatarEvent::evtHp, m_hp);
    Trigger(EAvatarEvent::evtMaxHp, m_maxHp);
    Trigger(EAvatarEvent::evtMoveSpeed, m_speed);
    if (m_weapon)
        Trigger(EAvatarEvent::evtWeaponID, m_weapon);
    if (m_secondWeapon)
        Trigger(EAvatarEvent::evtSecondWeaponID, m_secondWeapon);
    if (m_wing && m_wearsWing)
        Trigger(EAvatarEvent::evtWingpeidai, m_wing, true);
    if (m_light && m_wearsLight)
        Trigger(EAvatarEvent::evtDazzleLightpeidai, m_light, true);
    CheckActorState(0, m_serverState);
    State().OnAppear();
}

void XCharacter::DisAppear() {
    CancleSkill();
    XGameObject::DisAppear();
    if (m_isDigging)
        QuitDig();
    Idle();
}

void XCharacter::Breathe() {
    if (!IsServerInit)
        return;
    CurrentTick = Frame::Time();
    XGameObject::Breathe();
    m_BehaviourSM->Breathe();
    UpdateSkill();
}

void XCharacter::Destroy() {
    XGameObject::Destroy();
    ClearSkill();
    IsDeathDisplaying = IsRapidMoving = IsBeatBack = IsBeatFly = false;
}

void XCharacter::OnLevelLoaded(int levelId, int sceneType) {
    XGameObject::OnLevelLoaded(levelId, sceneType);
    Post(EStateEvent::evLevelLoaded, levelId, sceneType);
    Trigger(EAvatarEvent::evtLevelLoaded);
}

void XCharacter::SetHp(int64_t hp) {
    hp = std::max<int64_t>(hp, 0);
    m_hasHp = true;
    if (hp == m_hp)
        return;
    int64_t lost = m_hp - hp;
    m_hp = Within(hp, m_maxHp);
    Trigger(EAvatarEvent::evtHp, m_hp);
    if (lost > 0 && IsPlayed())
        Post(EStateEvent::evHPLost, lost);
    onHPLost(lost);
    SendEvent(EEvent::Attr_Hp, this, hp, m_maxHp, lost);
    if (!IsServerInit)
        return;
    if (m_hp > 0)
        Post(EStateEvent::evHpAboveZero, m_hp);
    else if (!IsDeathDisplaying)
        OnDead();
}

void XCharacter::SetMp(int mp) {
    if (mp == m_mp)
        return;
    m_mp = Within(mp, m_maxMp);
    SendEvent(EEvent::Attr_Mp, this, mp, m_maxMp);
}

void XCharacter::OnDead() {
    Post(EStateEvent::evHpZero, 0);
    CancleSkill();
}

void XCharacter::BeHit() {
    if (!AppLoader::IsKorean())
        FlyHitEffect(hitEffect, false, ESkeleton::eCapsuleHalf);
}

void XCharacter::InjuredFlyString(MonsterFlyStringType kind, int damage, uint8_t crit) {
    using enum MonsterFlyStringType;
    bool hasMark = (kind == eCritial || kind == ePetHurt) && crit < GlobalData::FlyStrs.size();
    if (XObjectHead* head = Head())
        head->MonsterFlyString(kind, (hasMark ? GlobalData::FlyStrs[crit] : "") + "-" + std::to_string(damage),
                               Position());
}

void XCharacter::OpenInfo(int window) {
    SendEvent(EEvent::Select_Target, this, Name(), nullptr, Hp(), MaxHp(), Mp(), MaxMp(),
              window == EUIPanel::eCreatureUI);
    if (!IsInPeakArena())
        SendEvent(EEvent::UI_Show, window);
}

void XCharacter::SetVestHandel(uint64_t player) {
    MarkOwner(std::exchange(m_vestHandle, player), false);
    if (ask::dungeonId() == 0)
        MarkOwner(player, true);
}

// He may fight several bosses at once.
void XCharacter::MarkOwner(uint64_t handle, bool isOwner) {
    auto* player = dynamic_cast<XPlayer*>(handle ? XObjectManager::SP().GetObject(handle) : nullptr);
    if (XObjectHead* head = player ? player->Head() : nullptr)
        head->SetVest(isOwner || XMonster::OwnsLoot(*player));
}

// Of whoever played here before.
void XCharacter::Forget() {
    m_DynamicAttrs.Clear();
    m_goAttr = {};
    m_title.clear();
    m_hp = m_maxHp = 0;
    m_mp = m_maxMp = 0;
    m_speed = DEFAULT_RUN_SPEED;
    m_weapon = m_secondWeapon = m_preWeapon = m_preSecondWeapon = m_serverState = 0;
    m_wing = m_light = m_magicEquip = 0;
    m_vip = 0;
    m_wearsWing = m_wearsLight = m_hasHp = IsServerInit = m_isFlyingState = m_isDigging = false;
    m_ModelIdArr = {};
    LootAddDis = 0;
    Vocation = HeadNameColorIndex = 0;
    MoveAnimSpeed = 1;
    MoveTgtPos = Vector3(0);
    CancleSkill();
    m_buffs->Clear();
    HasFallen = false;
    if (GetCurrentBehaviourStateID() == EStateId::esIdle)
        State().Exit(); // he may have been gathering
    Idle();
}

// --- Where he goes ---

bool XCharacter::SegmentMoveTo(const Vector3& toPos, float speed, OnMoveDone cb, EAnimName) {
    return Post(EStateEvent::evMoveTo, EMoveType::eMoveType_Segment, toPos, speed, cb);
}

bool XCharacter::SlideMoveTo(const Vector3& toPos, float dir, float speed, OnMoveDone cb) {
    return Post(EStateEvent::evMoveTo, EMoveType::eMoveType_Slide, toPos, dir, speed, cb);
}

bool XCharacter::StepMove(float speed, float dir) {
    return Post(EStateEvent::evMoveTo, EMoveType::eMoveType_Step, speed, dir);
}

// What his state refuses leaves no trace.
bool XCharacter::RapidMove(float x, float z, int nAnimId) {
    IsRapidMoving = true;
    return IsRapidMoving = Post(EStateEvent::evSpecialMove, EMoveType::eMoveType_RapidMove, x, z, nAnimId);
}

bool XCharacter::Knocked(EMoveType kind, float x, float z, bool isDeath) {
    bool wasDying = std::exchange(IsDeathDisplaying, isDeath);
    bool isKnocked = Post(EStateEvent::evSpecialMove, kind, x, z);
    if (!isKnocked)
        IsDeathDisplaying = wasDying;
    return isKnocked;
}

bool XCharacter::Jump(float x, float z, float time, OnJumpDone cb) {
    return Post(EStateEvent::evJump, x, z, time, cb);
}

bool XCharacter::SetDir(float y) {
    SetDirection({m_goAttr.Direction.x, y, m_goAttr.Direction.z});
    return true;
}

void XCharacter::ForceSetPosition(const Vector3& pos, const Vector3& dir, bool) {
    if (IsMoving()) {
        static_cast<XCharStateMove&>(State()).Forget();
        Idle();
    }
    SetPosition(pos);
    SetDirection(dir);
    PushOnTerrain();
    if (IsDead())
        Die();
}

void XCharacter::SetSpeed(float speed) {
    if (speed == m_speed || !std::isfinite(speed))
        return;
    float before = std::exchange(m_speed, std::max(speed, 0.0f));
    Post(EStateEvent::evSpeed, m_speed, before);
    Trigger(EAvatarEvent::evtMoveSpeed, m_speed);
}

// --- What he does there ---

void XCharacter::Idle() {
    m_BehaviourSM->TranslateToState(static_cast<int>(EStateId::esIdle));
}

bool XCharacter::StartDig(EAnimName anim) {
    m_isDigging = true;
    SetWeaponModelID(static_cast<uint32_t>(m_DynamicAttrs.Get(EPD::PROP_ACTOR_VOCATION) * 100 + firstDiggingTool));
    Trigger(EAvatarEvent::evtDigFlames, true);
    return Post(EStateEvent::evStartDig, anim);
}

bool XCharacter::QuitDig() {
    m_isDigging = false;
    SetWeaponModelID(m_DynamicAttrs.GetUInt(EPD::PROP_ACTOR_WEAPONAPPEARANCE));
    Trigger(EAvatarEvent::evtDigFlames, false);
    return Post(EStateEvent::evQuitDig);
}

bool XCharacter::StartFight() {
    bool isHeard = Post(EStateEvent::evStartFight);
    if (isHeard)
        Trigger(EAvatarEvent::evtShowBlood, false);
    return isHeard;
}

bool XCharacter::QuitFight() {
    bool isHeard = Post(EStateEvent::evQuitFight);
    if (isHeard)
        Trigger(EAvatarEvent::evtShowBlood, false);
    return isHeard;
}

void XCharacter::TriggerAnimation(EAnimName anim, float fSpeed, bool bIsPush) {
    Trigger(EAvatarEvent::evtAnimation, anim, fSpeed, bIsPush);
}

// --- What he wears ---

void XCharacter::SetTitle(const std::string& title) {
    if (title == m_title)
        return;
    m_title = title;
    Trigger(EAvatarEvent::evtTitle, title);
}

void XCharacter::SetWeaponModelID(uint32_t id) {
    if (id == m_weapon)
        return;
    m_preWeapon = std::exchange(m_weapon, id);
    Trigger(EAvatarEvent::evtWeaponID, id);
    SendEvent(EEvent::Attr_WeaponItemID, this, id);
}

void XCharacter::SetSecondWeaponModelID(uint32_t id) {
    if (id == m_secondWeapon)
        return;
    m_preSecondWeapon = std::exchange(m_secondWeapon, id);
    Trigger(EAvatarEvent::evtSecondWeaponID, id);
}

void XCharacter::SetWingModelID(int id) {
    if (std::exchange(m_wing, id) != id && m_wearsWing)
        Trigger(EAvatarEvent::evtWingpeidai, id, true);
}

void XCharacter::SetWindIsUes(bool isWorn) {
    if (std::exchange(m_wearsWing, isWorn) != isWorn)
        Trigger(EAvatarEvent::evtWingpeidai, m_wing, isWorn);
}

void XCharacter::SetDazzleLightModelID(int id) {
    if (std::exchange(m_light, id) != id && m_wearsLight)
        Trigger(EAvatarEvent::evtDazzleLightpeidai, id, true);
}

void XCharacter::SetDazzleLightIsUes(bool isWorn) {
    if (std::exchange(m_wearsLight, isWorn) != isWorn)
        Trigger(EAvatarEvent::evtDazzleLightpeidai, m_light, isWorn);
}

void XCharacter::SetMagicEquipId(int id) {
    if (std::exchange(m_magicEquip, id) == id)
        return;
    Trigger(EAvatarEvent::evtMagicEquipId, id);
    LootAddDis = 0;
    const XCfgGameParam* ranges = XCfgGameParamMgr::SP().GetConfig(lootRanges);
    for (size_t i = 0; ranges && i < ranges->rewardType().size(); ++i) {
        if (static_cast<int>(ranges->rewardType()[i]) != id)
            continue;
        LootAddDis = static_cast<float>(ranges->rewardCount()[i]) / lootRangeUnit;
        break;
    }
}

void XCharacter::SetModel(EModelCtrlType source, uint32_t modelId) {
    auto place = static_cast<size_t>(source);
    if (place >= m_ModelIdArr.size() || std::exchange(m_ModelIdArr[place], modelId) == modelId)
        return;
    auto shown = std::ranges::find_if(m_ModelIdArr, [](uint32_t model) { return model != 0; });
    if (shown != m_ModelIdArr.end())
        SetModelID(*shown);
}

XItemManager& XCharacter::ItemManager() const {
    if (!m_things)
        m_things = std::make_unique<XItemManager>();
    return *m_things;
}

void XCharacter::SetVip(int vip) {
    if (vip == m_vip)
        return;
    m_vip = std::max(vip, 0);
    Trigger(EAvatarEvent::evtVipFlag, m_vip);
    SendEvent(EEvent::Atrr_VipChange, this, vip);
}

void XCharacter::WearEffect(ESkeleton point, uint32_t id, bool isOnce, float scale) {
    if (!m_avatar)
        return;
    auto* effect = new X3dEffect(id, isOnce, waitingEffects);
    effect->SetScale(Vector3(scale));
    AttachEffect(point, effect);
}

void XCharacter::WearEffects(const XCfgMonster& row) {
    WearEffects(row.BindId(), row.EffectID(), row.Modelsize() > 0 ? 1 / row.Modelsize() : 1);
    if (row.ApearEffectId())
        WearEffect(ESkeleton::eBottom, row.ApearEffectId(), true, 1);
}

void XCharacter::SetEntityServerState(uint32_t state) {
    CheckActorState(m_serverState, state);
    m_serverState = state;
}

// Who is transformed shows only that.
void XCharacter::CheckActorState(uint32_t before, uint32_t now) {
    auto text = [](uint32_t state) {
        auto has = [state](tagEntityState flag) { return state >> static_cast<int>(flag) & 1; };
        if (has(tagEntityState::esStateInMonsterState))
            return transformedText;
        return has(tagEntityState::esStateEcort) ? escortText : 0;
    };
    int old = text(before), shown = text(now);
    if (shown != old)
        Trigger(EAvatarEvent::evtQuestState, shown != 0, shown ? shown : old);
}

// --- Attributes ---

bool XCharacter::ApplyAttribute(int id) {
    XDynamicAttrMgr& attributes = m_DynamicAttrs;
    switch (id) {
    case EPD::PROP_CREATURE_HP:
    case EPD::PROP_CREATURE_HP2:
    case EPD::PROP_CREATURE_MAXHP:
    case EPD::PROP_CREATURE_MAXHP2: {
        // The most first, or a full one would be cut to what was the most before.
        int64_t most = attributes.GetLong(EPD::PROP_CREATURE_MAXHP, EPD::PROP_CREATURE_MAXHP2);
        if (std::exchange(m_maxHp, most) != most) {
            Trigger(EAvatarEvent::evtMaxHp, most);
            SendEvent(EEvent::Attr_Hp, this, m_hp, most);
        }
        if (id == EPD::PROP_CREATURE_HP || id == EPD::PROP_CREATURE_HP2) // the others don't wake the dead
            SetHp(attributes.GetLong(EPD::PROP_CREATURE_HP, EPD::PROP_CREATURE_HP2));
        return true;
    }
    case EPD::PROP_CREATURE_MAXMP:
    case EPD::PROP_CREATURE_MP:
        m_maxMp = attributes.Get(EPD::PROP_CREATURE_MAXMP);
        if (id == EPD::PROP_CREATURE_MP)
            SetMp(attributes.Get(id));
        return true;
    case EPD::PROP_CREATURE_STATE:
        SetEntityServerState(attributes.GetUInt(id));
        return true;
    case EPD::PROP_CREATURE_MOVEONESLOTTIME:
        SetSpeed(attributes.GetFloat(id));
        return true;
    case EPD::PROP_ACTOR_WEAPONAPPEARANCE:
        SetWeaponModelID(attributes.GetUInt(id));
        return true;
    case EPD::PROP_ACTOR_SECONDWEAPONAPPEARANCE:
        SetSecondWeaponModelID(attributes.GetUInt(id));
        return true;
    case EPD::PROP_ACTOR_SWINGAPPEARANCE:
        SetWingModelID(static_cast<int>(attributes.GetUInt(id)));
        return true;
    case EPD::PROP_ACTOR_LIGHTAPPEARANCE:
        SetDazzleLightModelID(static_cast<int>(attributes.GetUInt(id)));
        return true;
    case EPD::PROP_ACTOR_VOCATION:
        Vocation = attributes.Get(id);
        return true;
    case EPD::PROP_ACTOR_WING_ID_USE:
        SetWindIsUes(attributes.GetUInt(id) != 0);
        return true;
    case EPD::PROP_ACTOR_MAGICEQUIP_USE:
        SetMagicEquipId(attributes.Get(id));
        return true;
    case EPD::PROP_ACTOR_DAZZLELIGHT_ID_USE:
        SetDazzleLightIsUes(attributes.GetUInt(id) != 0);
        return true;
    default:
        return XGameObject::ApplyAttribute(id);
    }
}

DESCRIBE_ENUM(EStateId) {
    MEMBER(esIdle);
    MEMBER(esFight);
    MEMBER(esDead);
    MEMBER(esSit);
    MEMBER(esMove);
    MEMBER(esMainPlayerNone);
    MEMBER(esAutoMoveToPos);
    MEMBER(esAutoMoveToObj);
    MEMBER(esKeyMove);
    MEMBER(esNavigate);
    MEMBER(esNavKill);
    MEMBER(esMainSit);
    MEMBER(esPreEnterScene);
}

DESCRIBE_ENUM(EModelCtrlType) {
    MEMBER(eModelCtrl_ByBuff);
    MEMBER(eModelCtrl_ByFashion);
    MEMBER(eModelCtrl_ByArmour);
    MEMBER(eModelCtrl_Original);
    MEMBER(eModelCtrl_End);
}

DESCRIBE_ENUM(tagEntityState) {
    MEMBER(esStateStand);
    MEMBER(esStateMove);
    MEMBER(esStateRide);
    MEMBER(esStateZanzen);
    MEMBER(esStateStall);
    MEMBER(esStateSing);
    MEMBER(esStateBattle);
    MEMBER(esStateDeath);
    MEMBER(esStateMoveForbid);
    MEMBER(esStateDizzy);
    MEMBER(esDisableSkillCD);
    MEMBER(esStateInMonsterState);
    MEMBER(esStateDig);
    MEMBER(esStateEcort);
}

DESCRIBE(XCharacter) {
    PROPERTY(Vip, Vip, SetVip);
    PROPERTY(Hp, Hp, SetHp);
    self.Property<&XCharacter::MaxHp>("MaxHp");
    PROPERTY(Mp, Mp, SetMp);
    PROPERTY(Speed, Speed, SetSpeed);
    PROPERTY(WeaponModelID, WeaponModelID, SetWeaponModelID);
    PROPERTY(SecondWeaponModelID, SecondWeaponModelID, SetSecondWeaponModelID);
    self.Property<&XCharacter::PreWeaponModelID>("PreWeaponModelID");
    self.Property<&XCharacter::PreSecondWeaponModelID>("PreSecondWeaponModelID");
    PROPERTY(WingModelID, WingModelID, SetWingModelID);
    PROPERTY(WindIsUes, WindIsUes, SetWindIsUes);
    PROPERTY(MagicEquipId, MagicEquipId, SetMagicEquipId);
    FIELD(Vocation);
    FIELD(MoveAnimSpeed);
    FIELD(DEFAULT_RUN_SPEED);
    FIELD(IsServerInit);
    FIELD(IsDeathDisplaying);
    FIELD(IsRapidMoving);
    FIELD(IsBeatBack);
    FIELD(IsBeatFly);
    self.Field<&Self::m_isCastTold>("isPlayReady");
    FIELD(ArmourItemID);
    FIELD(FashionId);
    FIELD(Sex);
    PROPERTY(Title, Title, SetTitle);
    PROPERTY(Level, Level, SetLevel);
    PROPERTY(DazzleLightModelID, DazzleLightModelID, SetDazzleLightModelID);
    PROPERTY(DazzleLightIsUes, DazzleLightIsUes, SetDazzleLightIsUes);
    PROPERTY(EntityServerState, EntityServerState, SetEntityServerState);
    self.Property<&XCharacter::BuffOper>("BuffOper");
    self.Property<&XCharacter::ItemManager>("ItemManager");
    METHOD(CanSellItem);
    METHOD(GetItmeCount);
    METHOD(ShowCreatureInfo);
    PROPERTY(VestHandel, VestHandel, SetVestHandel);
    FIELD(VestName);
    FIELD(LootAddDis);
    FIELD(CurrentTick);
    FIELD(MoveTgtPos);
    self.Property<&XCharacter::MaxMp>("MaxMp");
    METHOD(Die);
    METHOD(Idle);
    METHOD(IsMoving);
    METHOD(CanMove);
    METHOD(IsActor);
    METHOD(BeHit);
    METHOD(SegmentMoveTo);
    METHOD(SlideMoveTo);
    METHOD(StepMove);
    METHOD(RapidMove);
    METHOD(BeatBack);
    METHOD(BeatFly);
    METHOD(StopMove);
    OVERLOAD(Jump, bool(Self::*)(float, float, float, OnJumpDone));
    OVERLOAD(Jump, bool(Self::*)(OnJumpDone));
    METHOD(JumpOver);
    METHOD(SetDir);
    METHOD(Rotato);
    METHOD(ForceSetPosition);
    METHOD(GetCurrentBehaviourStateID);
    OVERLOAD(StartProduct, bool(Self::*)(EAnimName));
    OVERLOAD(StartProduct, bool(Self::*)(const XGameObject*)); // he moves alike, whatever he gathers
    METHOD(QuitProduct);
    OVERLOAD(StartDig, bool(Self::*)(EAnimName));
    OVERLOAD(StartDig, bool(Self::*)(const XGameObject*));
    METHOD(QuitDig);
    METHOD(StartFight);
    METHOD(QuitFight);
    METHOD(SetModel);
    METHOD(TriggerAnimation);
    METHOD(StopAnimation);
    METHOD(GetEntiteServerState);
    METHOD(GetEntiteStateByState);
    METHOD(OnRebornEvent);
}

} // namespace client
