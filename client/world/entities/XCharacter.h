// Whoever lives: players, monsters, people, pets. He walks, fights, sits and dies as he is told; his state decides what
// he can do just now (CharacterStates.h).
#pragma once

#include "client/items/XItemManager.h"
#include "client/world/entities/skills/CharacterSkills.h"
#include "client/world/entities/skills/XBuffOper.h"
#include "client/world/entities/XCharStateMove.h"
#include "client/world/entities/XGameObject.h"

namespace client {

class XCfgMonster;

// Bits of the state that the server tells.
enum class tagEntityState {
    esStateStand = 0,
    esStateMove = 1,
    esStateRide = 2,
    esStateZanzen = 3,
    esStateStall = 4,
    esStateSing = 5, // gathers
    esStateBattle = 6,
    esStateDeath = 7,
    esStateMoveForbid = 8,
    esStateDizzy = 9,
    esDisableSkillCD = 12, // skills can be cast again as soon as their cast is over
    esStateInMonsterState = 16,
    esStateDig = 29,
    esStateEcort = 30
};

// Where the model of a character comes from. The lower one counts.
enum class EModelCtrlType {
    eModelCtrl_ByBuff = 0,
    eModelCtrl_ByFashion = 1,
    eModelCtrl_ByArmour = 2,
    eModelCtrl_Original = 3,
    eModelCtrl_End = 4
};

class XCharacter : public XGameObject, public CharacterSkills {
    DESCRIBED(XCharacter, XGameObject)

public:
    using OnMoveDone = XCharStateMove::OnMoveDone;
    using OnJumpDone = XCharStateMove::OnJumpDone;
    static constexpr float DEFAULT_RUN_SPEED = 5;

    explicit XCharacter(uint64_t id);

    bool IsServerInit = false;      // the server has told of him; until then he only stands there
    bool IsDeathDisplaying = false; // a knock kills him
    bool HasFallen = false;         // in a knock, so that he need not fall again
    bool IsRapidMoving = false, IsBeatBack = false, IsBeatFly = false;
    Ref<XSkill> CurrentSkill; // cast last
    bool CanMoveInSpell = false, CanRotateInSpell = false;
    double SpellFinishTick = 0;   // of that cast; 0 is none
    double CurrentTick = 0;       // of his last step, by the game's clock
    Vector3 MoveTgtPos{0};        // where he is going; 0 when he isn't
    bool m_isFlyingState = false; // on a mount that flies
    int Vocation = 0;
    float MoveAnimSpeed = 1;
    float LootAddDis = 0;
    std::string VestName; // of the player to whom a boss's drops will belong

    // Only noted, for scripts: the models come by SetModel.
    uint32_t ArmourItemID = 0, FashionId = 0;
    uint8_t Sex = 0;

    // Who was never told any hit points, as people are, isn't dead.
    bool IsDead() const override { return IsServerInit && m_hasHp && m_hp < 1; }
    bool IsActor() const;
    // He looks like somebody else, and has other skills.
    virtual bool IsTransformed() const { return false; }
    // Not so the images of those who are away.
    bool IsPlayed() const { return ObjectType == tagEntityType::enActor || ObjectType == tagEntityType::enMainPlayer; }

    // --- His life ---
    bool OnServerAppear(const SLogicEntityAppear& message) override;
    void OnServerAppeared(const SLogicEntityAppear& message) override;
    void OnServerReappear(const SLogicEntityAppear& message) override;
    void Appear() override;
    void DisAppear() override;
    void Breathe() override;
    void Destroy() override;
    void OnLevelLoaded(int levelId, int sceneType) override;

    int64_t Hp() const { return m_hp; }
    void SetHp(int64_t hp);
    int64_t MaxHp() const { return m_maxHp; }
    int Mp() const { return m_mp; }
    void SetMp(int mp);
    int MaxMp() const { return m_maxMp; }
    int Level() const { return ObjLevel(); }
    void SetLevel(int level) { DynApply(EPD::PROP_CREATURE_LEVEL, level); }
    void Die() { OnDead(); }
    virtual void OnDead();
    virtual void OnDeadEvent() {} // he lies there
    virtual void onHPLost(int64_t lost) {}
    virtual void OnEnterSit() {}
    virtual void OnExitSit() {}
    virtual void OnRebornEvent() {}
    virtual void BeHit();
    void InjuredFlyString(MonsterFlyStringType kind, int damage, uint8_t crit) override; // a crit has a mark of its own

    // --- Where he goes. False when his state has no ear for it. ---
    bool SegmentMoveTo(const Vector3& toPos, float speed, OnMoveDone cb = {}, EAnimName anim = EAnimName::Run);
    bool SlideMoveTo(const Vector3& toPos, float dir, float speed, OnMoveDone cb = {});
    bool StepMove(float speed, float dir);
    bool RapidMove(float x, float z, int nAnimId);
    bool BeatBack(float x, float z, uint8_t isDeath) {
        return Knocked(EMoveType::eMoveType_BeatBack, x, z, isDeath != 0);
    }
    bool BeatFly(float x, float z, uint8_t isDeath) {
        return Knocked(EMoveType::eMoveType_BeatFly, x, z, isDeath != 0);
    }
    void StopMove() override { Post(EStateEvent::evStopMove); }
    bool Jump(float x, float z, float time, OnJumpDone cb = {});
    bool Jump(OnJumpDone cb) { return Jump(Position().x, Position().z, 0, std::move(cb)); } // in place
    bool JumpOver() { return Post(EStateEvent::evJumpOver); }
    bool Rotato(const Vector3& pos) { return Post(EStateEvent::evRotateTo, pos); }
    bool SetDir(float y);
    // By the server: whatever he was doing on his way is over.
    virtual void ForceSetPosition(const Vector3& pos, const Vector3& dir, bool isTransfor);
    bool IsMoving() const { return GetCurrentBehaviourStateID() == EStateId::esMove; }
    EStateId GetCurrentBehaviourStateID() const;
    bool CanMove() const { return !IsDead(); }
    float Speed() const { return m_speed; }
    void SetSpeed(float speed);

    // --- What he does there ---
    void Idle();
    bool StartProduct(EAnimName anim = EAnimName::Pick) { return Post(EStateEvent::evStartProduct, anim); }
    bool StartProduct(const XGameObject*) { return StartProduct(); }
    bool QuitProduct() { return Post(EStateEvent::evQuitProduct); }
    bool StartDig(EAnimName anim = EAnimName::Wakuang);
    bool StartDig(const XGameObject*) { return StartDig(); }
    bool QuitDig();
    bool StartFight();
    bool QuitFight();
    void TriggerAnimation(EAnimName anim, float fSpeed, bool bIsPush);
    void StopAnimation() { Trigger(EAvatarEvent::evtStopevtAnimation); }

    // --- To whom a boss belongs: a mark stands over his head, except in dungeons ---
    uint64_t VestHandel() const { return m_vestHandle; }
    void SetVestHandel(uint64_t player);
    static void MarkOwner(uint64_t player, bool isOwner);

    // --- His casts (XCharacterCasts.cpp) ---
    // One that the server has told of. What the tables lack isn't shown.
    void StartSkill(uint16_t skillId, uint8_t level, const Vector3& targetPos, XCharacter* target);
    void ShowSkill(XSkill* skill);
    virtual void OnUseSkill() {} // a cast begins to show
    void CancleSkill();          // nothing more of it is to be seen
    void UpdateSkill();          // in each of his steps
    // Until the cast lets him go: a common attack does when the next one may begin. Negative from then on.
    double GetSkillLeftTime() const;
    bool IsSpelling() const { return SpellFinishTick > 0 && GetSkillLeftTime() >= 0; }
    // What he shows in his cast, or would show.
    EAnimName GetCurrentSkillAnim() const { return CurrentSkill ? CurrentSkill->AttackAnim() : EAnimName::Attack1; }

    // --- What he wears. Only changes are shown. ---
    const std::string& Title() const { return m_title; }
    void SetTitle(const std::string& title);
    uint32_t WeaponModelID() const { return m_weapon; }
    void SetWeaponModelID(uint32_t id);
    uint32_t SecondWeaponModelID() const { return m_secondWeapon; }
    void SetSecondWeaponModelID(uint32_t id);
    uint32_t PreWeaponModelID() const { return m_preWeapon; } // before the last change
    uint32_t PreSecondWeaponModelID() const { return m_preSecondWeapon; }
    int WingModelID() const { return m_wing; }
    void SetWingModelID(int id);
    bool WindIsUes() const { return m_wearsWing; }
    void SetWindIsUes(bool isWorn);
    int DazzleLightModelID() const { return m_light; }
    void SetDazzleLightModelID(int id);
    bool DazzleLightIsUes() const { return m_wearsLight; }
    void SetDazzleLightIsUes(bool isWorn);
    int MagicEquipId() const { return m_magicEquip; }
    void SetMagicEquipId(int id);
    void SetModel(EModelCtrlType source, uint32_t modelId);

    // --- What he has ---
    XBuffOper& BuffOper() const { return *m_buffs; }
    XItemManager& ItemManager() const; // made when somebody asks for it: the client knows only the player's things
    bool CanSellItem(int boxType, int pos) const { return ItemManager().CanSellItem(boxType, pos); }
    int GetItmeCount(uint32_t itemId) const { return m_things ? m_things->GetItemCountByDataID(itemId) : 0; }

    int Vip() const { return m_vip; }
    void SetVip(int vip);

    uint32_t EntityServerState() const { return m_serverState; }
    void SetEntityServerState(uint32_t state);
    bool GetEntiteServerState(tagEntityState flag) const { return GetEntiteStateByState(m_serverState, flag); }
    static bool GetEntiteStateByState(uint32_t states, tagEntityState flag) {
        auto bit = static_cast<uint32_t>(flag); // of a script's choice
        return bit < 32 && (states >> bit & 1);
    }

    // Whoever taps him learns who he is.
    virtual void ShowCreatureInfo(const Vector3& click) {}

protected:
    bool ApplyAttribute(int id) override;
    void OpenInfo(int window);
    virtual void Forget();
    // Effects that its table puts on points of its body. They come once, for as long as it lives. Lists of different
    // lengths put none.
    template <class Points, class Effects>
    void WearEffects(const Points& points, const Effects& effects, float scale = 1) {
        if (std::exchange(m_wearsEffects, true) || points.size() != effects.size())
            return;
        for (size_t i = 0; i < points.size(); ++i) {
            if (std::optional<ESkeleton> point = Value(points[i]).template To<ESkeleton>())
                WearEffect(*point, static_cast<uint32_t>(effects[i]), false, scale);
        }
    }
    // Those of monsters, with the one that comes with each new body.
    void WearEffects(const XCfgMonster& row);
    // Asks his state. False when it has no ear for it.
    template <class... Args>
    bool Post(EStateEvent evt, const Args&... args) {
        if (!(IsSound(args) && ...))
            return false;
        Value values[sizeof...(Args) + 1] = {Value(args)...};
        return m_BehaviourSM->OnEvent(static_cast<int>(evt), Arguments(values, sizeof...(Args)));
    }

private:
    friend class XCharStateMove;
    // Numbers come from the other side of the line.
    template <class T>
    static bool IsSound(const T& value) {
        if constexpr (std::is_same_v<T, float>)
            return std::isfinite(value);
        else if constexpr (std::is_same_v<T, Vector3>)
            return IsSound(value.x) && IsSound(value.y) && IsSound(value.z);
        else
            return true;
    }
    XCharStateBase& State() const { return static_cast<XCharStateBase&>(m_BehaviourSM->CurrentState()); }
    void WearEffect(ESkeleton point, uint32_t id, bool isOnce, float scale);
    bool Knocked(EMoveType kind, float x, float z, bool isDeath);
    void CheckActorState(uint32_t before, uint32_t now);

    bool m_isCastTold = true; // that it is over
    int64_t m_hp = 0, m_maxHp = 0;
    bool m_hasHp = false;
    int m_mp = 0, m_maxMp = 0;
    float m_speed = 0;
    std::string m_title;
    uint64_t m_vestHandle = 0;
    bool m_isDigging = false;
    uint32_t m_weapon = 0, m_secondWeapon = 0, m_preWeapon = 0, m_preSecondWeapon = 0;
    int m_wing = 0, m_light = 0, m_magicEquip = 0;
    bool m_wearsWing = false, m_wearsLight = false, m_wearsEffects = false;
    int m_vip = 0;
    uint32_t m_serverState = 0;
    std::array<uint32_t, 4> m_ModelIdArr{};
    std::unique_ptr<XStateMachince> m_BehaviourSM;
    std::unique_ptr<XBuffOper> m_buffs = std::make_unique<XBuffOper>(*this);
    mutable std::unique_ptr<XItemManager> m_things;
};

} // namespace client
