// What is seen of an entity, or of somebody in a window: a body with all that it wears, rides, and has around it.
// Nobody else handles these pieces; whoever wants a change posts an event:
//
//     auto guard = std::make_shared<X3dAvatar>(EBehaviourType::e_BehaviourType_Npc, this);
//     guard->HandleEvent(EAvatarEvent::evtModelID, 501u);
//     guard->HandleEvent(EAvatarEvent::evtPosition, place);
//     guard->HandleEvent(EAvatarEvent::evtWeaponID, 401u);
//
// The order doesn't matter: what comes before the body is unseen until it can be hung on it. Asked for another model,
// the old one stays until the new one has been loaded, with the rider in his saddle.
//
// X3dAvatar.cpp has the body, the other files of that name what their own names say.
#pragma once

#include "client/presentation/assets/X3dItemModel.h"
#include "client/presentation/avatar/Body.h"
#include "client/presentation/avatar/MagicObject.h"
#include "client/presentation/avatar/XObjectHalf.h"
#include "client/presentation/avatar/XObjectHead.h"
#include "client/script/LuaCalls.h"
#include "protocol/Logic.h"

namespace client {

// An effect that stays on a body until it is taken off. There is one of each number, kind and point.
struct EffectNode {
    uint32_t effectID = 0;
    int type = 0;
    Ref<EffectHandle> effect;
    ESkeleton skeleton = ESkeleton::eMainObject;

    static void Describe(ClassBuilder<EffectNode>& self);
};

class X3dAvatar final : public IBody, public std::enable_shared_from_this<X3dAvatar> {
    DESCRIBED(X3dAvatar, Object)

public:
    // Without a listener it is a preview: it has neither shadow nor boards.
    X3dAvatar(EBehaviourType entityType, IAvatarListener* listener);
    // For scripts, which can't free it: it stays, empty once it was told evtDestroy.
    X3dAvatar(EBehaviourType entityType, const Value& entity);
    ~X3dAvatar() override;

    void OnAppear(std::shared_ptr<XAvatarAttr> attr) override;
    using IBody::HandleEvent;
    void HandleEvent(EAvatarEvent evt, Arguments args) override;
    void Breathe() override;
    void OnStep() override;
    void OnDead(EDeadEffect deadEffect) override;
    void doFadeOut();
    void HoverIn() {}
    void HoverOut() {}

    // --- The pieces; none as long as they are not made ---
    X3dModel* Master() const override { return m_mainModel.Get(); }
    X3dModel* WeaponModel() const { return m_weaponModel.Get(); }
    X3dModel* SecondWeaponModel() const { return m_secondWeaponModel.Get(); }
    X3dModel* DizuoModel() const { return m_dizuoModel.Get(); }
    X3dModel* WindModel() const { return m_wingModel.Get(); }
    X3dModel* MountModel() const override { return m_mountModel.Get(); } // also while it is loading
    XObjectHead* HeadUI() const override { return m_Head.Get(); }
    bool HasRangeIndicator() const { return static_cast<bool>(m_rangeIndicator); }
    static SceneObject& ObjectParent(); // of all bodies

    SceneObject* GetSkeleton(ESkeleton ske) const override;
    float Radius() const override;
    float AnimationRate() const { return 0; }
    bool GetHeadPosInfo(Vector3& position, SceneObject*& parent) const override;

    void AddBehaviourListener(EBehaviourType type, IBehaviourListener* listener) override;
    void AddListener(EBehaviourType type, Object* listener); // the same for scripts
    EXRayMatType XRayType() const { return ModeOf(m_mainModel); }
    void SetXRayType(EXRayMatType type) override { SetMode(m_mainModel, type); }
    EXRayMatType WeaponXRayType() const { return ModeOf(m_weaponModel); }
    void SetWeaponXRayType(EXRayMatType type) override { SetMode(m_weaponModel, type); }
    EXRayMatType SecondWeaponXRayType() const { return ModeOf(m_secondWeaponModel); }
    void SetSecondWeaponXRayType(EXRayMatType type) { SetMode(m_secondWeaponModel, type); }
    std::string Tag() const;
    void SetTag(const std::string& tag) override;

    // --- Equipment ---
    void ReAttachWeapon() override;
    void OnWeaponLoadDone(X3dAsset* asset);
    void OnSecondWeaponLoadDone(X3dAsset* asset);
    Routine OnSyncSecondWeaponAnima() { return AlignLater(this, &X3dAvatar::m_secondWeaponModel); }

    // --- Mounts ---
    void ReAttachMount();
    void OnMountWelcome(X3dAsset* asset);       // with its greeting
    void OnMountModelLoadDone(X3dAsset* asset); // without
    void DoFlyAnimation(float animSpeed);

    // --- Effects and markers ---
    void AddEffect(int nType, uint32_t nEffectID, int nBind, int nLeftTime);
    void RemoveEffect(int nType, uint32_t nEffectID, int nBind);
    void SetMoveTarget(EMoveTarget_Type type, SceneObject* go, const Vector3& targetPos) override;
    void CancelMoveTarget() override;
    SceneObject* GetCurMoveTarget() const { return m_moveTarget.Get(); }
    void OnFootEffect();
    void DetachFootEffect();

    // --- Boards: answers to UI_ShowBillboard, with the template ---
    void OnBillBoardShow(XObjectHead* head);
    void OnObjectHalfReady(XObjectHalf* half);
    void doFlyString(EFlyStringType kind, const std::string& text);
    void doFlyString(const std::string& text);
    void doFlyStringHalf(EObjectHalfHintType kind, const std::string& text);
    void doCriticalBit(int number);
    void doCriticalBit2(int number);
    void doWeisheDamage(int number);
    void doDropHpHeight(const Vector3& height);

    static inline uint32_t MainPlayerID = 0; // the model of the main player's body
    uint64_t PlayerHandle = 0;               // of the entity that is shown
    std::vector<EffectNode> EffectList;
    Callback<void(X3dAvatar* avatar)> mainModelLoaded; // once, when the body or its next look stands
    Callback<void(EAvatarEvent evt)> handleEventBack;  // scripts set it; nobody calls it

private:
    using Loaded = void (X3dAvatar::*)(X3dAsset* asset);
    struct EventTable;

    // What hangs here belongs to the whole figure, and is on the mount while he rides.
    static constexpr ESkeleton m_syncSkeleton[] = {ESkeleton::eMainObject, ESkeleton::eCapsuleHalf,
                                                   ESkeleton::eCapsuleTop, ESkeleton::eBottom};

    // --- X3dAvatar.cpp: the body ---
    static SceneObject& Wardrobe(); // where pieces without a body wait, unseen
    void LoadPiece(Ref<X3dModel>& piece, const char* name, uint32_t id, EBehaviourType type, Loaded loaded);
    static void Drop(Ref<X3dModel>& piece);
    static EXRayMatType ModeOf(const Ref<X3dModel>& piece);
    static void SetMode(const Ref<X3dModel>& piece, EXRayMatType type);
    bool IsMainPlayer() const { return m_listener && m_listener->IsMainPlayer(); }
    bool BodyStands() const { return m_mainModel && m_mainModel->SelfObject; } // in whatever look
    bool IsSeen() const { return BodyStands() && m_mainModel->Visible(); }
    void ChangeModel(uint32_t modelID) { doModelID(modelID, {}); }
    void doModelID(uint32_t modelID, const std::string& name);
    void MakeBody(uint32_t modelID);
    void RemoveBody();
    void OnModelLoadCompleted(X3dAsset* asset);
    void OnModelIDChanged(X3dAsset* asset);
    void TellBodyStands();
    void doPosition(const Vector3& position);
    void doDirection(const Vector3& degrees);
    void doScale(float scale);
    void doVisible(bool visible);
    void doMatColor(const Color& color);
    void doAnimation(EAnimName anim, float fSpeed, bool bIsPush);
    void PlayOnBody(EAnimName anim, float fSpeed, bool bIsPush);
    void doStopAnimation();
    void doAttachGo(ESkeleton ske, SceneObject* go, const Vector3& localPos, const Vector3& localRot);
    void doAttachEffect(ESkeleton ske, EffectHandle* effect, const Vector3& localPos, const Vector3& localRot);
    X3dModel* CarrierOf(ESkeleton ske) const;
    void doDestroy();
    void CallScript(Arguments args);
    void InitAvatarLuaTable();

    // --- X3dAvatarEquipment.cpp ---
    void doWeaponID(uint32_t weaponID);
    void doSecondWeaponID(uint32_t weaponID);
    bool HangOnBody(X3dAsset* piece, ESkeleton point);
    void Align(const Ref<X3dModel>& weapon);
    static Routine AlignLater(Ref<X3dAvatar> self, Ref<X3dModel> X3dAvatar::*weapon);
    void AlignWeaponsLater();
    void HangWhatWaited();
    void doWeaponEffect(uint32_t effectID);
    void doWingID(int wingId, bool isUsed);
    void OnWingLoadDone(X3dAsset* asset);
    void doDizuo(uint32_t modelId);
    void onDizuoDone(X3dAsset* asset);
    void doMagicEquipId(int magicId);
    void OnMagicEquipLoadDone();
    void HideMagicObjectOrShow();
    void doMoveSpeed(float speed);
    void doLevelLoaded();
    void doDazzleLight(int effectId, bool isUsed);

    // --- X3dAvatarMount.cpp ---
    void doMountIndex(uint16_t mountIndex, int vocation);
    void GetOff();
    void ShowMount(float scale);
    void EndWelcome();
    void Sit();
    void MoveShared(X3dModel& from, X3dModel& to); // what hangs at m_syncSkeleton
    static Routine JumpOn(Ref<X3dAvatar> self, Ref<X3dModel> mount, float delay);
    static Routine FinishWelcome(Ref<X3dAvatar> self, Ref<X3dModel> mount, float delay);
    void Ride();
    void ResumeMounting();
    void doMountSetting(bool isMount, X3dModel& model);
    void WidenView(const X3dModel& mount);
    void RestoreView();
    void DropMount();
    bool IsAwaited(const X3dAsset* mount) const;
    bool HasMount() const { return m_mountModel && m_mountModel->LoadDone; }

    // --- X3dAvatarEffects.cpp ---
    static bool Lives(const Ref<EffectHandle>& effect) { return effect && !effect->HasEnded(); }
    void HangEffects();
    void ForgetStrayEffects();
    static void End(Ref<EffectHandle>& effect);
    void EndEffects();
    // Of this number, hung on the point, unless there is one already. False when there can't be any.
    bool Provide(Ref<EffectHandle>& effect, uint32_t id, int cacheCount, ESkeleton point);
    void PlayOnce(uint32_t id, ESkeleton point, const Vector3& offset = Vector3(0));
    void doBuffer(const SLogicAddEffect& pack);
    void delBuff(const SLogicDelEffect& pack);
    void doShadow(bool isShow);
    void doSelect(const Value& character, uint32_t effectID, bool isSelect);
    void doFowardEffect(bool isShow, const Vector3& rotation);
    void doFowardEffectToPosition(bool isShow, const Vector3& position);
    void doRangeIndicator(bool isShow, uint32_t modelId, const Color& color, float range);
    void OnRangeLoaded(X3dAsset* asset);
    void ShowRange();
    void ShowDigging(Ref<EffectHandle>& effect, uint32_t id, ESkeleton point, bool isShow);
    void doSetDigState(bool isShow);
    void doSetDigFlame(bool isShow);
    void doPkEffect(uint32_t effectID, int bind, bool bShow);
    void doUpdateLevel(int level);
    void doQuestEffect();
    void doCircleEffect();
    void doNpcVoice(uint32_t nAudioId);
    static Routine Die(std::shared_ptr<X3dAvatar> kept, Ref<X3dAvatar> self, EDeadEffect deadEffect);
    static Routine FadeOut(Ref<X3dAvatar> self);

    // --- X3dAvatarBoards.cpp ---
    void ChangeHeadBoard(EHeadBoard_Type type) { m_headBoardType = type; }
    void AskForBoards();
    XObjectHead* MakeHead(XObjectHead& original);
    void ReplayOnHead();
    void _ReFindHeadPos(const X3dModel* model);
    ESkeleton BoardPoint() const;
    void DestroyHead(bool isPooled);
    void DestroyHalf();
    void KeepBoardSize(float bodyScale);
    bool MayFly();
    void doName(const std::string& name, std::optional<int> level);
    void doEntityAppear(uint64_t handle);
    void doHp(int64_t hp);
    void doMaxHP(int64_t maxHp);
    void doQuestState(const Value& isShown, const Value& text);
    void doNpcFuncPic(const std::string& picture);
    void doHudVisible(bool isShown);
    // Tells the board, if there is one.
    template <auto show, class... Args>
    void Tell(const Args&... args) {
        if (m_Head)
            (m_Head.Get()->*show)(args...);
    }

    ListenerRef<IAvatarListener> m_listener;
    EBehaviourType m_entityType;
    lua::Table m_LuaTable;

    std::string m_name;
    std::optional<Vector3> m_place, m_direction; // as told last, for the next body
    float m_scale = 1;
    Ref<X3dModel> m_mainModel;
    bool m_hasStood = false; // this body, in any look
    EAnimName m_curAnim = EAnimName::Idle;
    float m_curAnimSpeed = 0;

    Ref<X3dModel> m_weaponModel, m_secondWeaponModel, m_wingModel, m_dizuoModel;
    std::unique_ptr<IMagicObject> m_magicObject;
    float m_fMoveSpeed = 0;

    Ref<X3dModel> m_mountModel;
    uint16_t m_mountIndex = 0;
    std::optional<uint16_t> m_nextMount; // asked for during a welcome
    int m_Vocation = 0;
    bool m_isMountSet = false; // doMountSetting
    bool m_hasMountEffects = false;
    float m_addedView = 0; // degrees that the main camera sees more
    bool m_isWelcoming = false;
    bool m_mountLoadFinish = false; // its welcome, if it has one, is over
    Ref<X3dModel> m_ridden;         // the mount, while he sits on it
    std::shared_ptr<void> m_tapPause;

    struct HungEffect {
        ESkeleton point;
        Ref<EffectHandle> effect;
        Vector3 position, rotation;
        Ref<X3dModel> carrier; // none: it waits for one
    };
    std::vector<HungEffect> m_hungEffects; // all that doAttachEffect was given
    Ref<EffectHandle> m_weaponEffect, m_dazzleLightEffect, m_footEffect, m_forwardEffect, m_selectEffect,
        m_shadowEffect, m_digStateEffect, m_digFlameEffect, m_pkEffect;
    EMoveTarget_Type m_moveTType = EMoveTarget_Type::EMoveTarget_Object;
    Ref<SceneObject> m_moveTarget;
    Vector3 m_moveTargetPos{0};
    struct Range {
        bool isShown = false;
        Color color;
        float size = 0;
    };
    Ref<X3dItemModel> m_rangeIndicator;
    Range m_range;

    Ref<XObjectHead> m_Head;
    Ref<XObjectHalf> m_Half;
    EHeadBoard_Type m_headBoardType = EHeadBoard_Type::EHeadBoard_Type_None;
    double m_lastFlyTime = -1; // in real time

    // What a board that is made later will show.
    struct HeadValues {
        int64_t hp = 0, maxHp = 1;
        bool isVisible = true, showsName = true, showsBlood = false, isRed = false, isOffLine = false;
        uint8_t bloodColor = 1;
        Color nameColor;
        float nameHeight = 0;
        Vector3 dropHpHeight{0};
        std::string npcFunction, nickName, guild, achievement, title, rank;
        int vipLevel = 0, mountTitle = 0, questText = 0;
        bool hasQuestState = false;
    };
    HeadValues m_head;
};

} // namespace client
