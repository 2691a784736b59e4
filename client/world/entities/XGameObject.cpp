#include "client/world/entities/XGameObject.h"

#include <set>

#include "client/app/LogicApp.h"
#include "client/core/ask/Ground.h"
#include "client/core/data/PropertyType.h"
#include "client/core/Helper.h"
#include "client/core/XEventManager.h"
#include "client/presentation/avatar/Makers.h"
#include "client/presentation/effects/X3dEffect.h"
#include "client/presentation/screen/HitRimEffect.h"
#include "client/world/entities/Sight.h"
#include "client/world/entities/XMainPlayer.h"
#include "client/world/entities/XObjectManager.h"
#include "engine/base/TextParts.h"
#include "engine/objects/Frame.h"
#include "tables/XCfgNewWind.h"

namespace client {

namespace {

// Closer than this is the same place.
bool IsSame(const Vector3& a, const Vector3& b) {
    Vector3 way = a - b;
    return glm::dot(way, way) < 1e-10f;
}

bool IsFinite(const Vector3& v) {
    return std::isfinite(v.x) && std::isfinite(v.y) && std::isfinite(v.z);
}

} // namespace

XGameObject::XGameObject(uint64_t handle) : ID(handle), ObjectType(static_cast<tagEntityType>(handle >> 32)) {}

XGameObject::~XGameObject() = default;

int XGameObject::ObjLevel() const {
    auto level = m_DynamicAttrs.AllAttr().find(EPD::PROP_CREATURE_LEVEL);
    return level == m_DynamicAttrs.AllAttr().end() ? 0 : level->second.To<int>().value_or(0);
}

// --- What is seen of it ---

void XGameObject::SetName(const std::string& name) {
    if (name == m_goAttr.Name)
        return;
    m_goAttr.Name = name;
    Trigger(EAvatarEvent::evtName, name, ObjLevel());
    SendEvent(EEvent::Attr_Name, this, name);
}

void XGameObject::SetNickName(const std::string& nickName) {
    if (!isNpc())
        return;
    m_nickName = nickName;
    Trigger(EAvatarEvent::evtNickName, nickName);
}

void XGameObject::SplitNames(std::string_view nameStr) {
    if (nameStr.empty())
        return;
    size_t slot = 0;
    for (std::string_view part : SplitAt(nameStr, "\\")) {
        if (slot == m_goAttr.Names.size())
            break;
        std::string& name = m_goAttr.Names[slot];
        if (slot++ == static_cast<size_t>(NamesType::GuildName) && name != part)
            Trigger(EAvatarEvent::evtGuildFlag, std::string(part));
        name = part;
    }
    SetName(GetName(NamesType::RoleName));
}

std::string XGameObject::GetName(NamesType type) const {
    auto slot = static_cast<size_t>(type);
    return slot < m_goAttr.Names.size() ? m_goAttr.Names[slot] : "";
}

void XGameObject::SetModelID(uint32_t modelID) {
    if (modelID == m_goAttr.ModelId)
        return;
    m_goAttr.PreModelID = std::exchange(m_goAttr.ModelId, modelID);
    Trigger(EAvatarEvent::evtModelID, modelID);
}

void XGameObject::SetScale(float scale) {
    if (m_goAttr.Scale != 0 && std::isfinite(scale))
        m_goAttr.Scale = scale;
}

void XGameObject::SetModelSize(float size) {
    if (size == m_goAttr.Scale || !std::isfinite(size))
        return;
    SetScale(size);
    Trigger(EAvatarEvent::evtScale, size);
}

void XGameObject::SetPosition(const Vector3& position) {
    if (IsSame(position, m_goAttr.Position) || !IsFinite(position))
        return;
    m_goAttr.Position = position;
    Trigger(EAvatarEvent::evtPosition, position);
}

void XGameObject::SetDirection(const Vector3& direction) {
    if (IsSame(direction, m_goAttr.Direction) || !IsFinite(direction))
        return;
    m_goAttr.Direction = direction;
    Trigger(EAvatarEvent::evtDirection, direction);
}

void XGameObject::SetMatColor(const Color& color) {
    if (color == m_goAttr.MatColor)
        return;
    m_goAttr.MatColor = color;
    Trigger(EAvatarEvent::evtMatColor, color);
}

void XGameObject::PushOnTerrain() {
    Vector3 place = Position();
    SetPosition({place.x, ask::exactHeight(place.x, place.z) + STAND_HEIGHT_ON_TERRAIN, place.z});
}

void XGameObject::SetVisible(bool visible) {
    if (visible == m_goAttr.Visible && !(visible && ask::isHiddenBySettings(*this)))
        return;
    m_goAttr.Visible = visible;
    if (LoadDone)
        Trigger(EAvatarEvent::evtVisible, visible);
    CheckAndSetGoVisable(visible);
}

void XGameObject::CheckAndSetGoVisable(bool visible) {
    bool isHidden = visible && !IsMainPlayer() && ask::isHiddenBySettings(*this);
    if (isHidden) {
        m_goAttr.Visible = false;
        if (LoadDone)
            Trigger(EAvatarEvent::evtVisible, false);
    }
    SetHudVisible(visible);
    CapsuleVisible(visible);
}

void XGameObject::CapsuleVisible(bool visible) {
    if (SceneObject* top = GetSkeleton(ESkeleton::eCapsuleTop))
        top->SetActive(visible);
}

// --- Attributes ---

void XGameObject::UpdateDynAttrs(XDynamicAttrMgr& changes) {
    m_DynamicAttrs.UpdataDynAttrs(changes);
    for (const auto& [id, value] : changes.AllAttr()) {
        try {
            ApplyAttribute(id);
        } catch (const std::exception& error) {
            Helper::LogErrorFormat("index={0}value= {1}error= {2}", id, value.ToText(), error.what());
        }
    }
    OnObjectHeadLoaded(); // it shows some of them
    if (!IsMainPlayer())
        return;
    constexpr int silent = 1;
    std::set<int> groups;
    for (const auto& [id, value] : changes.AllAttr())
        groups.insert(PropertyType::getPropEvent(id));
    groups.erase(silent);
    for (int group : groups)
        SendEvent(EEvent::Main_PropChange + group, &changes);
}

void XGameObject::DynSet(int id, int value) {
    if (m_DynamicAttrs.Get(id) != value)
        m_DynamicAttrs.Set(id, value);
}

bool XGameObject::ApplyAttribute(int id) {
    switch (id) {
    case EPD::PROP_ENTITY_DIR:
        SetDirection({0, m_DynamicAttrs.Get(id), 0});
        return true;
    case EPD::PROP_ENTITY_MODELID:
        SetModelID(m_DynamicAttrs.GetUInt(id));
        return true;
    case EPD::PROP_CREATURE_MAXHP:
    case EPD::PROP_CREATURE_MAXHP2:
        Trigger(EAvatarEvent::evtMaxHp, m_DynamicAttrs.GetLong(EPD::PROP_CREATURE_MAXHP, EPD::PROP_CREATURE_MAXHP2));
        return true;
    case EPD::PROP_ACTOR_CIRCLE_SOUL:
        SendEvent(EEvent::Circle_ChangeSoul, m_DynamicAttrs.Get(id));
        return true;
    case EPD::PROP_ACTOR_CIRCLE:
    case EPD::PROP_ACTOR_EXP:
    case EPD::PROP_ACTOR_MAX_EXP:
    case EPD::PROP_ACTOR_BIND_COIN:
    case EPD::PROP_ACTOR_COIN:
    case EPD::PROP_ACTOR_YUANBAO:
    case EPD::PROP_ACTOR_BIND_YUANBAO:
        throw std::invalid_argument("it was meant for a player");
    default:
        return false;
    }
}

// --- Its life ---

bool XGameObject::OnServerAppear(const SLogicEntityAppear&) {
    PushOnTerrain();
    return true;
}

void XGameObject::OnServerReappear(const SLogicEntityAppear& message) {
    SetPosition({message.posX, 0, message.posY});
    SetDirection({0, message.dir, 0});
    PushOnTerrain();
    ComeBack();
}

void XGameObject::ComeBack() {
    m_isDisappeared = false;
    SetVisible(!XObjectManager::SP().IsHidden(ObjectType));
}

void XGameObject::Appear() {
    IsWaitRemove = m_isDisappeared = false;
    if (!m_avatar)
        m_avatar = ask::newBody(EntityType, this);
    if (XObjectManager::SP().IsHidden(ObjectType))
        SetVisible(false);
    if (XMainPlayer* player = XMainPlayer::Get())
        player->OnObjectAppear(*this);
    if (!m_avatar)
        return;
    std::shared_ptr<XAvatarAttr> look = XAvatarAttr::Alloc();
    look->name = m_goAttr.Name;
    look->modelID = m_goAttr.ModelId;
    look->billBoardType = HeadBoardType();
    look->position = Position();
    look->scale = m_goAttr.Scale;
    look->direction = m_goAttr.Direction;
    m_avatar->OnAppear(std::move(look));
    OnObjectHeadLoaded();
}

void XGameObject::DisAppear() {
    if (IsMainPlayer()) {
        Helper::LogWarningFormat("-----main player can't disappear: {0}", ID);
        return;
    }
    if (!m_avatar)
        return;
    SetVisible(false);
    m_lastDisAppear = Frame::RealTime();
    if (!std::exchange(m_isDisappeared, true))
        SetHudVisible(false);
}

void XGameObject::Breathe() {
    if (m_avatar)
        m_avatar->Breathe();
    if (m_avatar && EntityType == EBehaviourType::e_BehaviourType_MainPlayer)
        m_avatar->OnStep();
    if (m_LuaTable)
        lua::CallMethod(m_LuaTable, "Breathe");
}

void XGameObject::Destroy() {
    if (!m_avatar)
        return;
    SetVisible(false);
    IsWaitRemove = true;
    LoadDone = false;
    Trigger(EAvatarEvent::evtDestroy);
    m_lastAvatar = std::exchange(m_avatar, nullptr);
    if (lua::Table script = std::exchange(m_LuaTable, nullptr))
        lua::CallMethod(script, "Destroy");
}

// --- Its body ---

// Whoever was taken away meanwhile stays out of sight.
void XGameObject::OnModelLoaded() {
    if (!m_avatar)
        return;
    LoadDone = true;
    SlotBottom = GetSkeleton(ESkeleton::eBottom);
    SendEvent(EEvent::Entity_Appear, ID);
    if (m_isDisappeared || !m_goAttr.Visible)
        Trigger(EAvatarEvent::evtVisible, false);
    else
        CheckAndSetGoVisable(true);
}

void XGameObject::OnWindLoaded(X3dModel* model) {
    const XCfgNewWind* wing = model ? XCfgNewWindMgr::SP().GetConfig(static_cast<int>(model->ID())) : nullptr;
    int vocation = m_DynamicAttrs.Get(EPD::PROP_ACTOR_VOCATION);
    if (m_avatar)
        m_avatar->isRun_2 = wing && vocation > 0 && wing->Class()[static_cast<size_t>(vocation - 1)] == 1;
}

void XGameObject::OnObjectHeadLoaded() {
    if (XObjectHead* head = Head())
        head->SetXGameObject(*this);
}

void XGameObject::OnCancelSelect() {
    Trigger(EAvatarEvent::evtSelect, this, 0u, false);
}

bool XGameObject::GetHeadPosInfo(Vector3& position, SceneObject*& parent) const {
    return m_avatar && m_avatar->GetHeadPosInfo(position, parent);
}

void XGameObject::InjuredFlyString2(tagDropFlyType kind, int damage) {
    std::string mark = kind == tagDropFlyType::tagDropFlyType1 ? "!" : "";
    if (XObjectHead* head = Head())
        head->NewFlyString(kind, mark + "-" + std::to_string(damage), Position());
}

void XGameObject::AttachEffect(ESkeleton ske, EffectHandle* effect, const Vector3& position, const Vector3& rotation) {
    if (effect)
        Trigger(EAvatarEvent::evtAttachEffect, ske, effect, position, rotation);
}

void XGameObject::FlyHitEffect(uint32_t effectId, bool attach, ESkeleton ske) {
    SceneObject* point = GetSkeleton(ske);
    double now = Frame::RealTime();
    if (!point || now - m_lastHitTime <= s_hitInterval)
        return;
    m_lastHitTime = now;
    constexpr int waiting = 16;
    auto* effect = new X3dEffect(effectId, true, waiting);
    if (attach)
        effect->SetParent(point);
    else
        effect->SetPosition(point->Position());
    if (ObjectType == tagEntityType::enMonster && !LogicApp::IsLowDevice)
        FlashWhenHit();
}

void XGameObject::FlashWhenHit() {
    X3dModel* model = m_avatar ? m_avatar->Master() : nullptr;
    SceneObject* instance = model ? model->RealModel() : nullptr;
    if (!instance)
        return;
    auto* flash = instance->GetComponent<HitRimEffect>();
    if (!flash) {
        flash = instance->AddComponent<HitRimEffect>();
        flash->Init(model, model->XRayType());
    }
    flash->GenerateEffect(0.35f, Color(), 0.1f);
}

void XGameObject::ManualSelect() {
    if (m_avatar && m_avatar->Master())
        m_avatar->Master()->ManualTouch();
}

const lua::Table& XGameObject::GetObjectLuaTable() {
    if (!m_LuaTable)
        m_LuaTable = lua::NewInstance("XGameObjectLogic", this);
    if (m_LuaTable)
        m_LuaTable->Set("m_avatar", m_avatar.get());
    return m_LuaTable;
}

DESCRIBE_ENUM(tagEntityType) {
    MEMBER(enActor);
    MEMBER(enMonster);
    MEMBER(enNpc);
    MEMBER(enDropItem);
    MEMBER(enPet);
    MEMBER(enStoryMan);
    MEMBER(enMine);
    MEMBER(enDefender);
    MEMBER(enPlant);
    MEMBER(enTransfer);
    MEMBER(enLandscape);
    MEMBER(enEffects);
    MEMBER(enGatherMonster);
    MEMBER(enDisplayMonster);
    MEMBER(enHero);
    MEMBER(enTotem);
    MEMBER(enHumanoid);
    MEMBER(enActorSlave);
    MEMBER(enMonsterOneDir);
    MEMBER(enWalkRide);
    MEMBER(enMonsterEx);
    MEMBER(enQueen);
    MEMBER(enMonsterCollide);
    MEMBER(enTrap);
    MEMBER(enMainPlayer);
    MEMBER(enNewHumanoid);
    MEMBER(enEnd);
}

DESCRIBE_ENUM(NamesType) {
    MEMBER(RoleName);
    MEMBER(TuanTiName);
    MEMBER(GuildName);
    MEMBER(StallName);
    MEMBER(AchieveName);
}

DESCRIBE(XGameObject) {
    FIELD(ID);
    FIELD(ObjectType);
    FIELD(ObjectId);
    FIELD(IsActive);
    FIELD(IsWaitRemove);
    FIELD(IsEnableHover);
    FIELD(LoadDone);
    FIELD(EntityType);
    FIELD(SlotBottom);
    PROPERTY(Name, Name, SetName);
    PROPERTY(NickName, NickName, SetNickName);
    PROPERTY(ModelID, ModelID, SetModelID);
    PROPERTY(ModelSize, Scale, SetModelSize);
    PROPERTY(Scale, Scale, SetScale);
    PROPERTY(Position, Position, SetPosition);
    PROPERTY(Direction, Direction, SetDirection);
    PROPERTY(Visible, Visible, SetVisible);
    PROPERTY(MatColor, MatColor, SetMatColor);
    self.Property<&XGameObject::Avatar>("Avatar");
    self.Property<&XGameObject::Head>("Head");
    self.Property<&XGameObject::DynamicAttrs>("DynamicAttrs");
    self.Property<&XGameObject::HeadBoardType>("HeadBoardType");
    self.Property<&XGameObject::AttVisible>("AttVisible");
    self.Property<&XGameObject::Radius>("Radius");
    FIELD(HeadNameColorIndex);
    self.Property<&XGameObject::IsDead>("IsDead");
    self.Property<&XGameObject::isNpc>("isNpc");
    self.Property<&XGameObject::IsMainPlayer>("IsMainPlayer");
    self.Property<&XGameObject::ObjLevel>("ObjLevel");
    METHOD(SplitNames);
    METHOD(GetName);
    METHOD(DynGet);
    METHOD(DynSet);
    METHOD(DynApply);
    METHOD(DynGetPropShowStr);
    METHOD(PushOnTerrain);
    self.Method<&XGameObject::TriggerWith>("Trigger");
    METHOD(GetSkeleton);
    METHOD(GetHeadPosInfo);
    METHOD(GetClickDistance);
    METHOD(GetDistByGameObj);
    METHOD(AttachEffect);
    METHOD(FlyString);
    METHOD(FlyMonString);
    METHOD(FlyStringHalf);
    METHOD(InjuredFlyString);
    METHOD(InjuredFlyString2);
    METHOD(FlyHitEffect);
    METHOD(SetHudVisible);
    METHOD(CheckAndSetGoVisable);
    METHOD(CapsuleVisible);
    METHOD(ManualSelect);
    METHOD(OnTouchDown);
    METHOD(OnCancelSelect);
    METHOD(Appear);
    METHOD(DisAppear);
    METHOD(Destroy);
    METHOD(GetObjectLuaTable);
    METHOD(RsSetObjectLuaTable);
}

} // namespace client
