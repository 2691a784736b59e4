/*
 * Shows an entity as a body model with separately loaded pieces: weapons, wings, mount and more.
 * OnAppear or a new model number leads through doModelID to MakeBody or a refresh, and the loaded
 * model comes back through OnModelLoadCompleted or OnModelIDChanged, which tell the listener.
 * Place, direction, scale and clip are remembered, so they can be told before there is a body.
 * m_ridden steers much of it: while it is set, the mount takes place, direction and scale, and the
 * body plays riding clips. Loading may call back at once and listeners may let go of the avatar,
 * so the order of steps matters.
 */
#include "client/presentation/avatar/X3dAvatar.h"

#include "client/app/LogicApp.h"
#include "client/core/Helper.h"
#include "client/presentation/assets/ModelTurns.h"
#include "client/presentation/avatar/Makers.h"
#include "client/toolbox/XUtil.h"
#include "ui/EUIPanel.h"

namespace client {

namespace {

using enum EBehaviourType;
using enum ESkeleton;

constexpr int monsterCacheCount = 10;

// By the clip of whoever carries him: anything else, running.
constexpr EAnimName riderClips[] = {EAnimName::RideIdle, EAnimName::RideRun};

// Those that scripts made, until the end.
class ScriptAvatars : public XSingleton<ScriptAvatars> {
    DESCRIBED(ScriptAvatars, Object)

public:
    std::vector<std::shared_ptr<X3dAvatar>> all;
};
DESCRIBE(ScriptAvatars) {}

const Answers g_newBody(ask::newBody,
                        [](EBehaviourType entityType, IAvatarListener* listener) -> std::shared_ptr<IBody> {
                            return std::make_shared<X3dAvatar>(entityType, listener);
                        });

} // namespace

X3dAvatar::X3dAvatar(EBehaviourType entityType, IAvatarListener* listener)
    : m_listener(listener), m_entityType(entityType) {}

// An entity that is no object, or no IAvatarListener, counts as no listener.
X3dAvatar::X3dAvatar(EBehaviourType entityType, const Value& entity)
    : X3dAvatar(entityType, dynamic_cast<IAvatarListener*>(entity.Is<Object*>() ? entity.As<Object*>() : nullptr)) {
    // This makes the shared_ptr that owns the avatar, so one built this way has to come from new
    // and must not be given to a second owner.
    ScriptAvatars::SP().all.emplace_back(this);
}

X3dAvatar::~X3dAvatar() {
    // The avatar may have been destroyed by an event before, so doDestroy has to bear a second
    // run.
    doDestroy();
}

SceneObject& X3dAvatar::ObjectParent() {
    static Ref<SceneObject> parent;
    // The object can be destroyed while the static reference lives on, so it is checked and made
    // anew on each call.
    if (!parent || parent->IsDestroyed()) {
        parent = SceneObject::Make("ObjectManager", LogicApp::SP() ? &LogicApp::SP()->Owner() : nullptr);
        parent->SetPosition(Vector3(0));
    }
    return *parent;
}

SceneObject& X3dAvatar::Wardrobe() {
    static Ref<SceneObject> wardrobe;
    if (!wardrobe || wardrobe->IsDestroyed()) {
        wardrobe = SceneObject::Make("Wardrobe", &ObjectParent());
        // What hangs below an inactive object is not shown, so pieces can load here unseen until
        // they are attached.
        wardrobe->SetActive(false);
    }
    return *wardrobe;
}

// --- Pieces ---

// What is in memory is loaded at once, so the piece has to be known before it is asked for its number.
void X3dAvatar::LoadPiece(Ref<X3dModel>& piece, const char* name, uint32_t id, EBehaviourType type, Loaded loaded) {
    piece = new X3dModel(name, 0, 0, type);
    piece->SetParent(&Wardrobe());
    // While the body waits for its turn, the piece has to wait with it, and this is settled before
    // its number is asked for.
    if (m_mainModel && ModelTurns::Waits(*m_mainModel))
        ModelTurns::LetWait(*piece, *m_mainModel);
    piece->RefreshDynObject(id, {this, loaded});
}

void X3dAvatar::Drop(Ref<X3dModel>& piece) {
    if (piece)
        piece->DestroyObject(true);
    piece = nullptr;
}

EXRayMatType X3dAvatar::ModeOf(const Ref<X3dModel>& piece) {
    return piece ? piece->XRayType() : EXRayMatType::EXRayMatType_None;
}

void X3dAvatar::SetMode(const Ref<X3dModel>& piece, EXRayMatType type) {
    if (piece)
        piece->SetMaterial(type);
}

// --- The body ---

void X3dAvatar::OnAppear(std::shared_ptr<XAvatarAttr> attr) {
    if (!attr)
        return;
    // Holds the avatar until the end of the method, since doModelID may load at once and tell a
    // listener who lets go of it.
    std::shared_ptr<X3dAvatar> kept = weak_from_this().lock();
    m_headBoardType = attr->billBoardType;
    if (m_Head)
        m_Head->SetName(attr->name, PlayerHandle, 0);
    // The body may be made with the old direction and scale, which is why both are set again
    // below. With a modelID of 0 there is no body, and the values wait for the next one.
    doModelID(attr->modelID, attr->name);
    doPosition(attr->position);
    m_direction = attr->direction;
    m_scale = attr->scale;
    if (m_mainModel && !m_ridden) {
        m_mainModel->SetScale(Vector3(attr->scale));
        m_mainModel->SetModelDirection(attr->direction);
    }
    KeepBoardSize(attr->scale);
    // Release wipes the record, so it comes after the last reading of it.
    XAvatarAttr::Release(std::move(attr));
}

void X3dAvatar::doModelID(uint32_t modelID, const std::string& name) {
    // 0 stands for no body at all.
    if (modelID == 0)
        return RemoveBody();
    if (!m_mainModel) {
        if (!name.empty())
            m_name = name;
        return MakeBody(modelID);
    }
    if (modelID == m_mainModel->ID())
        return;
    bool wasVisible = m_mainModel->Visible();
    // A body whose first model never arrived still needs the full welcome with shadow, boards and
    // mounting. One that has stood only gets its parts hung anew.
    m_mainModel->RefreshDynObject(modelID,
                                  {this, m_hasStood ? &X3dAvatar::OnModelIDChanged : &X3dAvatar::OnModelLoadCompleted});
    // The body is asked for once more, because a callback during the refresh may have removed it.
    if (!wasVisible && m_mainModel)
        m_mainModel->SetVisible(false);
}

void X3dAvatar::MakeBody(uint32_t modelID) {
    if (m_entityType == e_BehaviourType_Base)
        m_entityType = e_BehaviourType_MainPlayer; // so that previews are put together like players
    m_hasStood = false;
    m_mainModel = new X3dModel(m_name, 0, 0, m_entityType);
    m_mainModel->SetParent(&ObjectParent());
    // Place, direction and scale are set before the loading starts, so the model is never shown
    // elsewhere first.
    if (m_place)
        m_mainModel->SetPosition(*m_place);
    if (m_direction)
        m_mainModel->SetModelDirection(*m_direction);
    m_mainModel->SetScale(Vector3(m_scale));
    // This has to precede RefreshDynObject, which for a model in memory calls back before it
    // returns.
    HangWhatWaited();
    if (m_entityType == e_BehaviourType_Monster)
        X3dModel::InitPool(modelID, monsterCacheCount);
    // Only bodies of other entities queue up. The main player and previews without a listener load
    // at once.
    if (m_listener && !IsMainPlayer())
        ModelTurns::LetWait(*m_mainModel);
    m_mainModel->RefreshDynObject(modelID, {this, &X3dAvatar::OnModelLoadCompleted});
}

// What he wears and rides waits for the next body.
void X3dAvatar::RemoveBody() {
    if (!m_mainModel)
        return;
    EndEffects();
    DestroyHead(false);
    DestroyHalf();
    // The pieces are children of the body and would be destroyed with it, so they move to the
    // wardrobe before the body is dropped.
    for (X3dModel* piece :
         {m_weaponModel.Get(), m_secondWeaponModel.Get(), m_wingModel.Get(), m_dizuoModel.Get(), m_mountModel.Get()}) {
        if (piece)
            piece->SetParent(&Wardrobe());
    }
    // Copied before EndWelcome, so that the mount still to come can be asked for again once the
    // body is gone.
    std::optional<uint16_t> next = m_nextMount;
    EndWelcome();
    m_ridden = nullptr;
    Drop(m_mainModel);
    if (next)
        doMountIndex(*next, m_Vocation);
}

// Whoever is told may let go of the avatar, here and below.
void X3dAvatar::OnModelLoadCompleted(X3dAsset* asset) {
    // A late answer for a body that was dropped or replaced meanwhile is ignored.
    if (!asset || asset != m_mainModel)
        return;
    std::shared_ptr<X3dAvatar> kept = weak_from_this().lock();
    // From now on doModelID treats another number as a change and not as a first appearance.
    m_hasStood = true;
    if (m_listener) {
        // Things to gather, mine or pick up get no shadow, but boards like the rest.
        bool isThing = m_entityType == e_BehaviourType_GatherObject || m_entityType == e_BehaviourType_MineObject ||
                       m_entityType == e_BehaviourType_DropItem;
        if (!isThing)
            doShadow(true);
        AskForBoards();
    }
    TellBodyStands();
    if (m_magicObject) // it has waited for him
        m_magicObject->SetVisible(IsSeen());
    ResumeMounting();
}

void X3dAvatar::OnModelIDChanged(X3dAsset* asset) {
    if (!asset || asset != m_mainModel)
        return;
    std::shared_ptr<X3dAvatar> kept = weak_from_this().lock();
    // The new model has points of its own, so the camera gets its point anew.
    if (IsMainPlayer())
        m_listener->SetMainCameraPos(m_ridden ? nullptr : GetSkeleton(eCameraBind));
    // While he rides, the mount decides where the board stands.
    _ReFindHeadPos(m_ridden ? m_mountModel.Get() : m_mainModel.Get());
    ReAttachMount();
    TellBodyStands();
}

void X3dAvatar::TellBodyStands() {
    // Set before anybody is told, so that a listener who reads MainPlayerID finds the new number.
    if (IsMainPlayer())
        MainPlayerID = m_mainModel->ID();
    if (m_listener)
        m_listener->OnModelLoaded();
    // The callback is taken out before it is called, so it runs once and may set a successor while
    // it runs.
    std::exchange(mainModelLoaded, nullptr)(this);
    AlignWeaponsLater();
}

// --- Its place ---

// During a welcome the mount still stands beside its rider.
void X3dAvatar::doPosition(const Vector3& position) {
    // Remembered without a body too; MakeBody starts from it.
    m_place = position;
    if (m_mountModel)
        m_mountModel->SetPosition(position);
    // A rider is moved by his mount, so his own place is left alone until he gets off.
    if (m_mainModel && !m_ridden)
        m_mainModel->SetPosition(position);
    if (m_magicObject)
        m_magicObject->SetTargetPos(position);
}

void X3dAvatar::doDirection(const Vector3& degrees) {
    m_direction = degrees;
    if (m_mountModel)
        m_mountModel->SetModelDirection(degrees);
    if (m_mainModel && !m_ridden)
        m_mainModel->SetModelDirection(degrees);
}

void X3dAvatar::doScale(float scale) {
    m_scale = scale;
    // Only one of the two is scaled: the mount with its rider on it, or the body with its points.
    if (m_ridden) {
        m_ridden->SetScale(Vector3(scale));
    } else if (m_mainModel) {
        m_mainModel->SetScale(Vector3(scale));
        m_mainModel->ReSetSkeletonScale(scale);
    }
    KeepBoardSize(scale);
}

void X3dAvatar::doVisible(bool visible) {
    for (X3dModel* piece : {m_mountModel.Get(), m_mainModel.Get(), m_weaponModel.Get(), m_secondWeaponModel.Get()}) {
        if (piece)
            piece->SetVisible(visible);
    }
    if (m_magicObject)
        m_magicObject->SetVisible(visible);
    // Even when the avatar is switched on, the shadow waits until the body stands.
    if (Lives(m_shadowEffect))
        m_shadowEffect->SetVisible(visible && BodyStands());
    if (!m_Head)
        return;
    if (m_Head->Owner().IsActive() != m_head.isVisible)
        m_Head->Owner().SetActive(visible);
    m_Head->SetVisible(IsSeen());
}

void X3dAvatar::doMatColor(const Color& color) {
    if (m_mainModel)
        m_mainModel->ChangeMatColor(color);
}

// --- Its clips ---

void X3dAvatar::doAnimation(EAnimName anim, float fSpeed, bool bIsPush) {
    m_curAnim = anim;
    m_curAnimSpeed = fSpeed;
    bool isRunning = anim == EAnimName::Run;
    if (m_mountModel)
        m_mountModel->PlayAnimation(anim, fSpeed, bIsPush);
    // isRunning is the index: false gives riderClips[0], RideIdle, and true gives riderClips[1],
    // RideRun. For Run the mount plays Run, its rider RideRun, and the wings Run_2 if isRun_2 is
    // set. For any other clip the rider sits in RideIdle while the mount plays that clip.
    PlayOnBody(m_ridden ? riderClips[isRunning] : anim, fSpeed, bIsPush);
    if (m_wingModel)
        m_wingModel->PlayAnimation(isRunning && isRun_2 ? EAnimName::Run_2 : anim, fSpeed, bIsPush);
}

void X3dAvatar::PlayOnBody(EAnimName anim, float fSpeed, bool bIsPush) {
    // Without a body the weapons lie in the wardrobe and play nothing.
    if (!m_mainModel)
        return;
    for (X3dModel* piece : {m_mainModel.Get(), m_weaponModel.Get(), m_secondWeaponModel.Get()}) {
        if (piece)
            piece->PlayAnimation(anim, fSpeed, bIsPush);
    }
}

void X3dAvatar::doStopAnimation() {
    if (m_mainModel)
        m_mainModel->StopAnimation();
}

void X3dAvatar::DoFlyAnimation(float animSpeed) {
    m_curAnim = EAnimName::WingRun; // for whoever carries it next
    m_curAnimSpeed = animSpeed;
}

// --- Its points ---

X3dModel* X3dAvatar::CarrierOf(ESkeleton ske) const {
    // The points listed in m_syncSkeleton pass to the mount while he rides; all others stay with
    // the body. There may be no carrier, so callers check.
    bool isShared = std::ranges::find(m_syncSkeleton, ske) != std::end(m_syncSkeleton);
    return m_ridden && isShared ? m_mountModel.Get() : m_mainModel.Get();
}

void X3dAvatar::doAttachGo(ESkeleton ske, SceneObject* go, const Vector3& localPos, const Vector3& localRot) {
    if (X3dModel* carrier = CarrierOf(ske))
        carrier->AttachGameObject(ske, go, localPos, localRot);
}

void X3dAvatar::doAttachEffect(ESkeleton ske, EffectHandle* effect, const Vector3& localPos, const Vector3& localRot) {
    if (!effect)
        return;
    // An effect has one entry at most: hanging it at a second point takes it from the first.
    std::erase_if(m_hungEffects, [&](const HungEffect& hung) { return hung.effect == effect; });
    effect->Carrier = nullptr;
    m_hungEffects.push_back({ske, effect, localPos, localRot});
    HangEffects();
}

SceneObject* X3dAvatar::GetSkeleton(ESkeleton ske) const {
    return m_mainModel ? m_mainModel->GetSkeleton(ske) : nullptr;
}

float X3dAvatar::Radius() const {
    // With a mount the pair is as wide as the mount, whatever the rider measures.
    if (HasMount())
        return m_mountModel->Radius();
    return m_mainModel ? m_mainModel->Radius() : 0;
}

void X3dAvatar::AddBehaviourListener(EBehaviourType type, IBehaviourListener* listener) {
    // It reaches only the body of the moment and isn't remembered, so it has to be added after a
    // body is made.
    if (m_mainModel)
        m_mainModel->AddBehaviourListener(type, listener);
}

void X3dAvatar::AddListener(EBehaviourType type, Object* listener) {
    AddBehaviourListener(type, dynamic_cast<IBehaviourListener*>(listener));
}

std::string X3dAvatar::Tag() const {
    return BodyStands() ? m_mainModel->SelfObject->Tag() : "";
}

void X3dAvatar::SetTag(const std::string& tag) {
    if (BodyStands())
        m_mainModel->SelfObject->SetTag(tag);
}

// --- Its end ---

void X3dAvatar::doDestroy() {
    // Asked before EndEffects, as long as the mark of selection can still be alive. The panel
    // closes only for the avatar that is selected.
    if (Lives(m_selectEffect) && IsSelect) {
        m_selectEffect->SetVisible(false);
        SendEvent(EEvent::UI_Hide, EUIPanel::eCreatureUI);
    }
    // Effects and boards hang on the models, so they end first. The body is the last model to go,
    // after the pieces it carries.
    EndEffects();
    DestroyHead(true);
    DestroyHalf();
    EndWelcome();
    m_mountIndex = 0;
    Drop(m_weaponModel);
    Drop(m_secondWeaponModel);
    Drop(m_dizuoModel);
    DropMount();
    Drop(m_wingModel);
    if (m_mainModel && IsMainPlayer() && m_mainModel->ID() == MainPlayerID)
        Helper::LogWarningFormat("-----main player destory avatar: {0}", MainPlayerID);
    Drop(m_mainModel);
    m_magicObject = nullptr;
    m_LuaTable = nullptr;
}

void X3dAvatar::Breathe() {
    if (m_magicObject)
        m_magicObject->Breathe();
}

// --- Its script ---

void X3dAvatar::CallScript(Arguments args) {
    // The table is made at the first event that needs it. If that fails, this event is dropped and
    // the next one tries again.
    if (!m_LuaTable)
        InitAvatarLuaTable();
    if (m_LuaTable)
        lua::CallMethod(m_LuaTable, "HandleEvent", args);
}

void X3dAvatar::InitAvatarLuaTable() {
    try {
        m_LuaTable = lua::NewInstance("AvatarLogic", this);
    } catch (const std::exception& error) {
        Helper::LogError(XUtil::FormatException(error));
    }
    if (!m_LuaTable)
        return;
    const std::pair<const char*, const Ref<EffectHandle>*> effects[] = {
        {"m_forwardEffect", &m_forwardEffect},   {"m_selectEffect", &m_selectEffect},
        {"m_shadowEffect", &m_shadowEffect},     {"m_weaponEffect", &m_weaponEffect},
        {"m_digStateEffect", &m_digStateEffect}, {"m_pkEffect", &m_pkEffect},
        {"m_digFlameEffect", &m_digFlameEffect}, {"m_footEffect", &m_footEffect}};
    // Effects that were made before the table existed are handed over now, under the names of the
    // members that hold them.
    for (const auto& [key, effect] : effects) {
        if (*effect)
            m_LuaTable->Set(key, *effect);
    }
    // IMagicObject doesn't derive from Object, so the cast finds out whether this one can be given
    // to a script.
    if (auto* ornament = dynamic_cast<Object*>(m_magicObject.get()))
        m_LuaTable->Set("m_magicObject", ornament);
}

void EffectNode::Describe(ClassBuilder<EffectNode>& self) {
    FIELD(effectID);
    FIELD(type);
    FIELD(effect);
    FIELD(skeleton);
}
const KnownClass<EffectNode> g_effectNode("EffectNode");

DESCRIBE(X3dAvatar) {
    // Scripts get the constructor that enters the avatar in ScriptAvatars, since they hold no
    // shared_ptr to keep it alive.
    self.Constructor<EBehaviourType, Value>();
    // Scripts know AddListener by the name of the C++ method, because they can pass only an
    // Object, which it casts to the listener.
    self.Method<&Self::AddListener>("AddBehaviourListener");
    METHOD(OnAppear);
    METHOD(OnDead);
    METHOD(GetHeadPosInfo);
    // The signature picks the form with Arguments; the template of the same name cannot be
    // described.
    OVERLOAD(HandleEvent, void(Self::*)(EAvatarEvent, Arguments));
    METHOD(AddEffect);
    METHOD(RemoveEffect);
    METHOD(OnWeaponLoadDone);
    METHOD(OnSecondWeaponLoadDone);
    METHOD(OnSyncSecondWeaponAnima);
    METHOD(ReAttachWeapon);
    METHOD(ReAttachMount);
    METHOD(doCriticalBit);
    METHOD(doCriticalBit2);
    METHOD(doWeisheDamage);
    METHOD(DoFlyAnimation);
    OVERLOAD(doFlyString, void(Self::*)(EFlyStringType, const std::string&));
    OVERLOAD(doFlyString, void(Self::*)(const std::string&));
    METHOD(doFlyStringHalf);
    METHOD(doDropHpHeight);
    METHOD(OnMountWelcome);
    METHOD(OnMountModelLoadDone);
    METHOD(OnBillBoardShow);
    METHOD(OnObjectHalfReady);
    METHOD(AnimationRate);
    METHOD(GetSkeleton);
    METHOD(HoverIn);
    METHOD(HoverOut);
    METHOD(doFadeOut);
    METHOD(Radius);
    METHOD(SetMoveTarget);
    METHOD(OnFootEffect);
    METHOD(DetachFootEffect);
    METHOD(GetCurMoveTarget);
    METHOD(CancelMoveTarget);
    METHOD(OnStep);
    METHOD(Breathe);
    FIELD(MainPlayerID);
    FIELD(PlayerHandle);
    FIELD(HeadIndex);
    FIELD(IsSelect);
    FIELD(isRun_2);
    FIELD(EffectList);
    FIELD(mainModelLoaded);
    FIELD(mountLoaded);
    FIELD(handleEventBack);
    self.Property<&Self::HeadUI>("HeadUI");
    self.Property<&Self::Master>("Master");
    self.Property<&Self::WeaponModel>("WeaponModel");
    self.Property<&Self::SecondWeaponModel>("SecondWeaponModel");
    self.Property<&Self::DizuoModel>("DizuoModel");
    self.Property<&Self::WindModel>("WindModel");
    self.Property<&Self::MountModel>("MountModel");
    self.Property<&Self::HasRangeIndicator>("HasRangeIndicator");
    PROPERTY(Tag, Tag, SetTag);
    PROPERTY(XRayType, XRayType, SetXRayType);
    PROPERTY(WeaponXRayType, WeaponXRayType, SetWeaponXRayType);
    PROPERTY(SecondWeaponXRayType, SecondWeaponXRayType, SetSecondWeaponXRayType);
}

} // namespace client
