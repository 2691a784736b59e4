// Fights for the main player while he has it on: chooses an enemy, runs up to it, casts what he can, and picks up what
// falls. It looks five times a second what to do next, and once more when a cast is over. Whatever he does himself
// holds it back for a moment.
//
// XAutoFightManager.cpp has its steps, XAutoFightManagerFight.cpp whom it fights and how, XAutoFightManagerDrops.cpp
// what it picks up.
#pragma once

#include <optional>
#include <vector>

#include "client/core/Singleton.h"
#include "client/toolbox/XUtil.h"
#include "client/world/entities/skills/CharacterSkills.h"
#include "engine/objects/Routine.h"

namespace client {

class XGameObject;
class XMainPlayer;

class XAutoFightManager : public XSingleton<XAutoFightManager> {
    DESCRIBED(XAutoFightManager, Object)

public:
    void Init();
    void RegisterEvent();
    void UnRegisterEvent(); // only of those that change where and how he fights
    void Breathe();

    bool IsAutoFight() const { return m_bIsAutoFight; }
    void SetIsAutoFight(bool isOn);
    bool IsAutoMoveDone = true; // not while he is busy with something that takes its time
    double ActorActionTime = 0; // when he last did something himself, by the game's clock
    int FightMonsterID() const { return m_FightMonsterID; }
    void SetFightMonsterID(int id);  // only monsters of that number; 0 is all
    Vector3 TargetPosNew{0};         // where to go in a dungeon that looks empty; 0 is nowhere
    bool IsNeedAutoFindBoss = false; // while no boss is near, he looks for one
    int getAutoFightEntityType() const;

    void OnLeave(); // the world

    // --- What lies on the ground ---
    // By his settings. Whatever is no drop is wanted.
    bool isItemNeed(const XGameObject* entity) const;
    bool canPickup(const XGameObject* entity) const; // now
    // A quest has what it wanted: he picks up what lies around, and goes on with it.
    void OnTargetComplete(int quest);
    Routine AutoFightStopUntilPickUp(int quest);
    bool isEnterDes(float x, float y, float z) const { return XUtil::IsEnterDes({x, y, z}); }

private:
    // --- Steps ---
    bool MayAct(const XMainPlayer& player) const;
    void Step(XMainPlayer& player);
    void HuntOwner(XMainPlayer& player);
    bool Chase(XMainPlayer& player);
    static void KeepNearCart(XMainPlayer& player);
    void OnSceneChange(int scene);
    void OnBatch(int scene, int batch);
    void OnSkills(int, Arguments args);

    // --- Fighting ---
    void Fight(XMainPlayer& player);
    void FightOneKind(XMainPlayer& player);
    void FightWhoeverIsNear();
    void StartFight(XMainPlayer& player, XGameObject& enemy);
    void Follow(XMainPlayer& player, XGameObject& enemy);
    Ref<XSkill> ChooseSkill() const;
    void CastChosen();
    XCharacter* LocalTarget(const XMainPlayer& player) const;
    std::optional<Vector3> NearestSpawn(const XMainPlayer& player) const;
    Routine FindBoss(int boss);

    // --- Drops ---
    void OnDrop(uint64_t handle);
    void OnDropGone(uint64_t handle);
    void OnMoreRoom() { ListDrops(sight, true); }
    void OnAttributes(int, Arguments args);
    void ListDrops(float distance, bool isLoaded);
    bool GoToDrop(XMainPlayer& player);

    static constexpr float sight = 100;

    bool m_bIsAutoFight = false;
    int m_FightMonsterID = 0;
    int m_batch = 0; // of monsters, that the server has sent last

    CharacterSkills::List m_skills; // that he casts, besides common attacks
    float m_reach = 20;             // from so far away he can cast all of them
    Ref<XSkill> m_skill;            // that he has chosen to cast; none is a common attack
    Vector3 m_followedTo{0};        // where his enemy was when he last followed it during a cast
    RoutineHandle m_bossSearch;

    std::vector<uint64_t> m_drops; // that he wants, as they fell
    bool m_isPickingUp = false;    // and does nothing else
    RoutineHandle m_pickUp;
};

} // namespace client
