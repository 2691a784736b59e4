// Whatever the server puts into the world: players, monsters, people, drops, gates. The registry makes it
// (XObjectManager.h); what is seen of it is its body, which only hears events.
//
// A kind of its own derives from here, makes itself known for its number, and says what is special when it appears:
//
//     class XMonster : public XCharacter { … bool OnServerAppear(const SLogicEntityAppear&) override; };
//     const EntityKind<XMonster> g_kind(tagEntityType::enMonster);
#pragma once

#include <array>
#include <memory>
#include <string>

#include "client/presentation/avatar/Body.h"
#include "client/presentation/avatar/XObjectHalf.h"
#include "client/presentation/avatar/XObjectHead.h"
#include "client/script/LuaCalls.h"
#include "client/world/entities/XDynamicAttrMgr.h"
#include "protocol/Logic.h"

namespace client {

class XGameObject;

// The upper half of a handle.
enum class tagEntityType : uint32_t {
    enActor = 0,
    enMonster = 1,
    enNpc = 2,
    enDropItem = 3,
    enPet = 4,
    enStoryMan = 5,
    enMine = 6,
    enDefender = 7,
    enPlant = 8,
    enTransfer = 9,
    enLandscape = 10,
    enEffects = 11,
    enGatherMonster = 12,
    enDisplayMonster = 13,
    enHero = 14,
    enTotem = 15,
    enHumanoid = 16,
    enActorSlave = 17,
    enMonsterOneDir = 18,
    enWalkRide = 19,
    enMonsterEx = 20,
    enQueen = 21,
    enMonsterCollide = 22,
    enTrap = 23,
    enMainPlayer = 24,
    enNewHumanoid = 25,
    enEnd = 26
};

// The parts of a name, as the server strings them together with backslashes.
enum class NamesType { RoleName = 0, TuanTiName = 1, GuildName = 2, StallName = 3, AchieveName = 4, Count = 5 };

struct XAttrGameObject {
    std::array<std::string, static_cast<size_t>(NamesType::Count)> Names;
    std::string Name;
    Vector3 Position{0};  // y up; the server's second coordinate is z
    Vector3 Direction{0}; // degrees; the heading is y
    Color MatColor{1, 1, 1, 1};
    float Scale = 1;
    uint32_t ModelId = 0;
    uint32_t PreModelID = 0; // before the last change
    bool Visible = true;     // as the game wants it; only what has been loaded can be seen
};

class XGameObject : public Object, public IAvatarListener, public IBehaviourListener {
    DESCRIBED(XGameObject, Object)

public:
    static constexpr float STAND_HEIGHT_ON_TERRAIN = 0.05f;
    static constexpr float DESTROY_DELAY_TIME = 20; // seconds that whoever left may still come back as he was
    static constexpr float s_hitInterval = 0.3f;    // seconds between two hit effects

    explicit XGameObject(uint64_t handle);
    ~XGameObject() override;

    // --- Who it is ---
    uint64_t ID;
    tagEntityType ObjectType;
    int ObjectId = 0; // its row in the table of its kind
    bool IsActive = true;
    bool IsWaitRemove = false; // destroyed or dead; the registry lets go of it
    bool IsEnableHover = true;
    bool LoadDone = false; // its body stands
    EBehaviourType EntityType = EBehaviourType::e_BehaviourType_Base;
    int HeadNameColorIndex = 0;
    Ref<SceneObject> SlotBottom; // the lowest point of the body

    IBody* Avatar() const { return m_avatar.get(); }
    XObjectHead* Head() const { return m_avatar ? m_avatar->HeadUI() : nullptr; } // the board over it
    XDynamicAttrMgr& DynamicAttrs() const { return m_DynamicAttrs; }
    virtual bool IsDead() const { return false; }
    virtual bool isNpc() const { return ObjectType == tagEntityType::enNpc; }
    bool IsMainPlayer() const override { return m_isMainPlayer; }
    virtual EHeadBoard_Type HeadBoardType() const { return EHeadBoard_Type::EHeadBoard_Type_None; }
    int ObjLevel() const override;

    // --- What is seen of it. Only changes reach the body. ---
    const std::string& Name() const { return m_goAttr.Name; }
    void SetName(const std::string& name);
    const std::string& NickName() const { return m_nickName; } // what people do
    void SetNickName(const std::string& nickName);
    void SplitNames(std::string_view nameStr);
    std::string GetName(NamesType type) const;
    uint32_t ModelID() const { return m_goAttr.ModelId; }
    uint32_t PreModelID() const { return m_goAttr.PreModelID; }
    void SetModelID(uint32_t modelID);
    float Scale() const { return m_goAttr.Scale; }
    void SetScale(float scale); // counts with the next appearance; 0 is final
    void SetModelSize(float size);
    virtual Vector3 Position() const { return m_goAttr.Position; }
    virtual void SetPosition(const Vector3& position);
    const Vector3& Direction() const { return m_goAttr.Direction; }
    void SetDirection(const Vector3& direction);
    const Color& MatColor() const { return m_goAttr.MatColor; }
    void SetMatColor(const Color& color);
    virtual bool Visible() const { return m_goAttr.Visible && LoadDone; }
    virtual void SetVisible(bool visible);
    virtual bool AttVisible() const { return m_goAttr.Visible; }
    void PushOnTerrain();

    // --- Attributes ---
    // Stores them, and brings each to where it is shown. A changed one that is told again changes nothing.
    // The main player tells each group of changes as an event, with them all.
    virtual void UpdateDynAttrs(XDynamicAttrMgr& changes);
    int DynGet(int id) { return m_DynamicAttrs.Get(id); }
    void DynSet(int id, int value);
    // As if the server had told it.
    void DynApply(int id, int value) {
        DynSet(id, value);
        ApplyAttribute(id);
    }
    std::string DynGetPropShowStr(int id) { return m_DynamicAttrs.GetPropShowStr(id); }

    // --- Its life, run by the registry ---
    // What the server says of a new one. False when nothing shall appear.
    virtual bool OnServerAppear(const SLogicEntityAppear& message);
    // Behind its appearance: effects that it has already.
    virtual void OnServerAppeared(const SLogicEntityAppear& message) {}
    // It was known, and may have been out of sight.
    virtual void OnServerReappear(const SLogicEntityAppear& message);
    virtual void Appear();
    // Out of sight. It comes back as it was, or is destroyed later.
    virtual void DisAppear();
    void ComeBack(); // unless all of its kind are hidden just now
    virtual void Breathe();
    virtual void Destroy();
    virtual void Release() {}
    virtual void OnBeginLoadLevel(int levelId, int sceneType) {}
    virtual void OnLevelLoaded(int levelId, int sceneType) { PushOnTerrain(); }
    // The server has taken it away.
    bool IsDisappeared() const { return m_isDisappeared; }
    double LastDisAppear() const { return m_lastDisAppear; } // by the real clock

    // --- Its body ---
    template <OpenArgument... Args>
    void Trigger(EAvatarEvent evt, Args&&... args) {
        if (m_avatar)
            m_avatar->HandleEvent(evt, std::forward<Args>(args)...);
    }
    SceneObject* GetSkeleton(ESkeleton ske) const { return m_avatar ? m_avatar->GetSkeleton(ske) : nullptr; }
    float Radius() const { return m_avatar ? m_avatar->Radius() : 0; }
    float GetDistByGameObj(const XGameObject& target) const { return Radius() + target.Radius(); }
    void TriggerWith(EAvatarEvent evt, Arguments args) {
        if (m_avatar)
            m_avatar->HandleEvent(evt, args);
    }
    virtual bool GetHeadPosInfo(Vector3& position, SceneObject*& parent) const;
    void FlyString(EFlyStringType kind, const std::string& text) { Trigger(EAvatarEvent::evtFlyString, kind, text); }
    void FlyStringHalf(EObjectHalfHintType kind, const std::string& text) {
        Trigger(EAvatarEvent::evtFlyStringHalf, kind, text);
    }
    void FlyMonString(const std::string& text) { Trigger(EAvatarEvent::evtFlyMonString, text); }
    // Damage flies off the board over it.
    virtual void InjuredFlyString(MonsterFlyStringType kind, int damage, uint8_t crit) {}
    void InjuredFlyString2(tagDropFlyType kind, int damage);
    void AttachEffect(ESkeleton ske, EffectHandle* effect, const Vector3& position = Vector3(0),
                      const Vector3& rotation = Vector3(0));
    // At most one within a moment.
    void FlyHitEffect(uint32_t effectId, bool attach, ESkeleton ske);
    void SetHudVisible(bool visible) { Trigger(EAvatarEvent::evtHudVisible, visible); }
    // As the settings allow it.
    void CheckAndSetGoVisable(bool visible);
    void CapsuleVisible(bool visible);
    void ManualSelect();

    // --- What its body tells ---
    Object& ListeningObject() override { return *this; }
    void OnModelLoaded() override;
    void OnWindLoaded(X3dModel* model) override;
    void OnObjectHeadLoaded() override;
    void OnCancelSelect() override;
    virtual float GetClickDistance() const { return 0; } // from here on a tap acts, from farther off one walks there

    // --- Scripts: an object of their class XGameObjectLogic, made when one asks for it ---
    const lua::Table& GetObjectLuaTable();
    void RsSetObjectLuaTable() { m_LuaTable = nullptr; }

protected:
    // Brings an attribute to where it is shown; false when this class knows no such place.
    virtual bool ApplyAttribute(int id);

    std::shared_ptr<IBody> m_avatar;        // gone once it is destroyed, which may happen in any event
    mutable XDynamicAttrMgr m_DynamicAttrs; // keeps what is asked for
    XAttrGameObject m_goAttr;
    bool m_isMainPlayer = false;

private:
    void FlashWhenHit();

    std::string m_nickName;
    lua::Table m_LuaTable;
    std::shared_ptr<IBody> m_lastAvatar; // that was destroyed: it may still be in one of its functions
    bool m_isDisappeared = false;
    double m_lastDisAppear = 0;
    double m_lastHitTime = -s_hitInterval;
};

} // namespace client
