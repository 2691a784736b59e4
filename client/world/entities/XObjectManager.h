// Everybody and everything that the client knows of in the scene, by the handle that the server gave it. The messages
// of the server come in here and turn into entities; combat, windows and scripts ask who is where.
//
// The registry owns them: others hold a Ref. Any of them may come or go while it steps through them.
#pragma once

#include <functional>
#include <map>
#include <source_location>
#include <vector>

#include "client/core/Singleton.h"
#include "client/world/entities/XGameObject.h"

namespace client {

class XDropItem;
class XGatherObject;
class XMonster;
class XPlayer;
class XTransPoint;
struct SLootDelDropItem;
struct SLootDropItem;
struct SLootLootSucceed;
struct XTransPointAppearInfo;

class XObjectManager : public XSingleton<XObjectManager> {
    DESCRIBED(XObjectManager, Object)

public:
    using Restrain = Callback<bool(XGameObject& entity)>;
    using Bucket = std::map<uint64_t, std::unique_ptr<XGameObject>>;

    // How far the main player sees, squared.
    static inline float MaxVisibleRange = 256;
    static float DefaultMaxRange();
    void SetVisibleRange(float range) { MaxVisibleRange = range; }

    void Init();
    void Breathe();
    void SecendBreth() { CheckNearbyNpc(); }
    void OnLevelLoaded(int sceneId, int sceneType);
    // He belongs to the world, not to the registry, but is found here by his handle.
    void SetMainPlayer(XGameObject* player) { m_mainPlayer = player; }
    XGameObject* MainPlayer() const { return m_mainPlayer.Get(); }

    // --- What the server says ---
    void EntityAppear(const SLogicEntityAppear& message);
    void EntityDisappear(uint64_t handle);
    void EntityDie(uint64_t handle); // at once
    // People who always stand in the scene. They are shown while the main player is near.
    void UpdateNpcData(const SLogicEnterScene& message);
    void UpdateNpcData(uint32_t npcId, bool isShown);
    void CheckNearbyNpc();

    // --- What lies on the ground ---
    void doCreateDropPacket(const SLootDropItem& message);
    void doShowDropItem(uint64_t handle); // for scripts that have let it fall
    void doDelDropPacket(const SLootDelDropItem& message);
    void doLootSucceed(const SLootLootSucceed& message);

    // A gate that the server doesn't know.
    XTransPoint* AppearTransPoint(const XTransPointAppearInfo& info);

    // --- Who is there. Kinds that don't exist have nobody. ---
    XGameObject* createEntity(uint64_t handle);
    XGameObject* GetObject(uint64_t handle) const;
    XGameObject* GetObject(tagEntityType kind, uint64_t handle) const;
    template <class T>
    T* GetObject(tagEntityType kind, uint64_t handle) const {
        return dynamic_cast<T*>(GetObject(kind, handle));
    }
    template <class T>
    T* GetObject(uint64_t handle) const {
        return dynamic_cast<T*>(GetObject(handle));
    }
    XPlayer* GetPlayer(uint64_t handle) const;
    std::vector<XPlayer*> GetPlayerInRace() const; // all but the main player
    // Scripts carry a handle as the bits of a number.
    XGameObject* GetObjectByDouble(double handle) const;
    Vector3 GetObjectPosTo2DPos(double handle) const; // where a widget over him belongs
    const Bucket& GetEntityList(tagEntityType kind) const;
    XGameObject* GetRandomEntity(tagEntityType kind) const;
    // The first one in sight with that row in the table of its kind.
    XGameObject* FindInSight(tagEntityType kind, int objectId) const;
    bool HaveMonsterVisible = false; // or another player, in this frame

    // --- Who is near. Heights don't count; of equally near ones it is the highest handle. ---
    XGameObject* GetNearestEntity(tagEntityType kind, float minDistance, const Restrain& restrain) const;
    XMonster* GetNearestMonster(float minDistance) const; // that lives
    std::vector<XGameObject*> GetNearByEntityList(tagEntityType kind, float minDistance,
                                                  const Restrain& restrain) const;
    std::vector<XGameObject*> FindNearEntity(tagEntityType kind, float minDistance, const Vector3& clickPos) const;
    std::vector<XGameObject*> GetClickNearByEntityList(const Vector3& clickPos, float minDistance) const;
    XDropItem* GetNearestDropItem(float minDistance, const Restrain& restrain) const;
    XGatherObject* GetNearestGather(float minDistance) const;
    // Drops around a cell, up to so many cells off on both axes.
    std::vector<XDropItem*> GetDropItem(int x, int y, int nScope) const;
    // Only before him, to a little behind his sides.
    XGameObject* GetNearestEntityFromDirection(tagEntityType kind, float distance) const;

    // --- Out of sight for a while. Who comes meanwhile stays hidden, too. ---
    bool IsHidden(tagEntityType kind) const;
    bool CheckVisible(XGameObject& entity) const; // by its distance
    void SetAllObjectActive(bool isActive);
    void SetAllObjectHudActive(bool isActive);
    // Names stay. Those that `restrain` accepts are left alone.
    void SetObjectActiveByEntityType(bool isActive, tagEntityType kind, const Restrain& restrain);
    void SetAllObjectActiveByType(bool isActive, tagEntityType kind);

    // --- Out of the world ---
    void RemoveObject(tagEntityType kind, uint64_t handle);
    void RemoveObjectByType(tagEntityType kind);
    void RemoveAllObject(bool delMainPlayer);

private:
    template <class Entity>
    friend struct EntityKind;
    using Maker = std::unique_ptr<XGameObject> (*)(uint64_t handle);
    static constexpr size_t kinds = static_cast<size_t>(tagEntityType::enEnd);

    struct Kind {
        Bucket entities;
        std::vector<Ref<XGameObject>> order; // in which they came
        bool isHidden = false;
    };
    struct SceneNpc {
        uint64_t handle = 0;
        int npcId = 0;
        Vector3 position{0};
        int dir = 0;
        std::string npcName;
        bool isShow = false;
    };

    static void AddKind(tagEntityType kind, Maker maker, const char* by);
    XGameObject* Add(Kind& kind, uint64_t handle, std::unique_ptr<XGameObject> entity);
    void Talk(int evt, Arguments args);
    Kind* Find(tagEntityType kind);
    const Kind* Find(tagEntityType kind) const { return const_cast<XObjectManager*>(this)->Find(kind); }
    std::map<uint64_t, XGameObject*> EntitiesByHandle(tagEntityType kind) const; // for scripts
    void ForAll(const std::function<void(XGameObject&)>& function);
    void ForAll(tagEntityType kind, const std::function<void(XGameObject&)>& function);
    float DistanceSqr(const XGameObject& entity) const; // to the main player
    void EndThoseWhoLeft();
    void BreatheAll(Kind& kind);
    void Let(Kind& kind, uint64_t handle);
    void SweepDisappeared();
    void NpcAppear(const SceneNpc& npc);
    void NpcDisappear(uint64_t handle);

    struct KnownKind {
        Maker maker;
        const char* by;
    };
    static inline constinit std::array<KnownKind, kinds> s_known{};

    std::array<Kind, kinds> m_AllObject;
    std::vector<std::unique_ptr<XGameObject>> m_left;    // somebody may still be in one of their functions
    std::vector<std::unique_ptr<XGameObject>> m_sinking; // the dead, until their bodies have ended by themselves
    std::vector<SceneNpc> m_SceneNpcDataList;
    Ref<XGameObject> m_mainPlayer;
    double _destoryPoolTick = 0;
    double _secendBrethTick = 0;
};

// Entities of that kind are of this class from now on. Two classes for one kind stop the start.
template <class Entity>
struct EntityKind {
    explicit EntityKind(tagEntityType kind, std::source_location where = std::source_location::current()) {
        XObjectManager::AddKind(
            kind, [](uint64_t handle) -> std::unique_ptr<XGameObject> { return std::make_unique<Entity>(handle); },
            where.file_name());
    }
};

} // namespace client
