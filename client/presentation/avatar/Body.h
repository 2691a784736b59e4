// What entities need of whatever shows them: an avatar, which X3dAvatar is. They tell it everything by events, and it
// tells them what has been loaded.
#pragma once

#include <memory>
#include <string>

#include "client/core/pools/Pool.h"
#include "client/core/XEventManager.h"
#include "client/presentation/assets/X3dModel.h"

namespace client {

class XObjectHead;

// What can be told to a body. X3dAvatarEvents.cpp lists what comes along.
enum class EAvatarEvent : int {
    evtName,
    evtShowName,
    evtHeadBoardType,
    evtModelID,
    evtPosition,
    evtDirection,
    evtVisible,
    evtDestroy,
    evtAttachGo,
    evtAttachEffect,
    evtScale,
    evtHudVisible,
    evtMatColor,
    evtNameHeight,
    evtTitle,
    evtHp,
    evtMaxHp,
    evtWeaponID,
    evtSecondWeaponID,
    evtWingID,
    evtWingpeidai,
    evtMagicEquipId,
    evtAnimation,
    evtStopevtAnimation,
    evtShowBlood,
    evtBloodColor,
    evtFlyString,
    evtFlyStringHalf,
    evtNickName,
    evtMonsterTalk,
    evtMonsterSpeaking,
    evtMonsterWeaponEffect,
    evtShadow,
    evtCriticalBit,
    evtWeisheDamage,
    evtBuffEffect,
    evtDelBuffEffect,
    evtDropHpHeight,
    evtCriticalBit2,
    evtMoveSpeed,
    evtLevelLoaded,
    evtMountIndex,
    evtAutoName,
    evtTeamFlag,
    evtGuildFlag,
    evtVipFlag,
    evtAchieveName,
    evtTitleName,
    evtTouxianName,
    evtFlyMonString,
    evtUpdateLevel,
    evtWeaponEffect,
    evtFollowString,
    evtEntityAppear,
    evtNameColor,
    evtDizuo,
    evtDodge,
    evtDigTreasure,
    evtDigState,
    evtDigFlames,
    evtPkEffect,
    evtQuestEffect,
    evtQuestState,
    evtCircleUp,
    evtDazzleLightID,
    evtDazzleLightpeidai,
    evtNpcFuncHead,
    evtSelect,
    evtSetHeadVisiable,
    evtNpcVoice,
    evtAttachMainCamera,
    evtFadeOut,
    evtFootEffect,
    evtFowardEffect,
    evtFowardPosEffect,
    evtAutoFight,
    evtRangeIndicator,
    evtMountTitle,
    evtLuaFunction,
    evtOfflineHead,
    evtHideMagicObject,
    evtChangeXueTiaoColor,
};

// Which board stands over its head.
enum class EHeadBoard_Type {
    EHeadBoard_Type_None = 0,
    EHeadBoard_Type_Monster = 1,
    EHeadBoard_Type_Player = 2,
    EHeadBoard_Type_NPC = 3,
    EHeadBoard_Type_Trans = 4
};

// What the marker of the main player's goal follows.
enum class EMoveTarget_Type { EMoveTarget_Object = 0, EMoveTarget_Pos = 1 };

// What becomes of a body when its clip of falling has ended.
enum class EDeadEffect { EDeadEffect_None = 0, EDeadEffect_Sink = 1 };

// With what an entity first shows itself.
struct XAvatarAttr {
    std::string name;
    uint32_t modelID = 0;
    float scale = 1;
    Vector3 position{0};
    Vector3 direction{0}; // degrees
    EHeadBoard_Type billBoardType = EHeadBoard_Type::EHeadBoard_Type_None;

    // Out of a pool, and back into it.
    static std::shared_ptr<XAvatarAttr> Alloc();
    static void Release(std::shared_ptr<XAvatarAttr> attr);
    void Reset() { *this = {.billBoardType = billBoardType}; } // keeps the board
};

// The owner of a body, as the body knows it. Entities fill it; previews have none. It may be gone before its body is.
class IAvatarListener {
public:
    virtual Object& ListeningObject() = 0; // the same as that of an IBehaviourListener

    virtual void OnModelLoaded() {}
    virtual void OnWeaponLoaded() {}
    virtual void OnWindLoaded(X3dModel* model) {}
    virtual void OnSecondWeaponLoaded() {}
    virtual void OnObjectHeadLoaded() {}
    virtual void OnDazzleLightLoaded(X3dModel* model) {}

    virtual int ObjLevel() const = 0;
    virtual bool IsMainPlayer() const = 0;
    // A camera at the main player may follow this point from now on; none leaves the choice to him.
    virtual void SetMainCameraPos(SceneObject* point) {}
    virtual void StopMove() {}

protected:
    ~IAvatarListener() = default;
};

class IBody : public Object {
public:
    virtual void OnAppear(std::shared_ptr<XAvatarAttr> attr) = 0; // and gives the record back
    // What doesn't fit the event is dropped, with a line in the log.
    virtual void HandleEvent(EAvatarEvent evt, Arguments args) = 0;
    template <OpenArgument... Args>
    void HandleEvent(EAvatarEvent evt, Args&&... args) {
        Value values[sizeof...(Args) + 1] = {Value(std::forward<Args>(args))...};
        HandleEvent(evt, Arguments(values, sizeof...(Args)));
    }
    virtual void Breathe() = 0; // in every step of its owner
    virtual void OnStep() = 0;  // after it, for the main player
    // Falls, vanishes and ends by itself, also when its owner has let go of it.
    virtual void OnDead(EDeadEffect deadEffect) = 0;

    // None as long as they are not made.
    virtual X3dModel* Master() const = 0;
    virtual X3dModel* MountModel() const = 0;
    virtual XObjectHead* HeadUI() const = 0; // the board over its head
    virtual SceneObject* GetSkeleton(ESkeleton ske) const = 0;
    virtual float Radius() const = 0;
    // The top of the board over its head. False without one.
    virtual bool GetHeadPosInfo(Vector3& position, SceneObject*& parent) const = 0;

    virtual void AddBehaviourListener(EBehaviourType type, IBehaviourListener* listener) = 0;
    virtual void SetMoveTarget(EMoveTarget_Type type, SceneObject* object, const Vector3& position) = 0;
    virtual void CancelMoveTarget() = 0;
    virtual void ReAttachWeapon() = 0;
    virtual void SetXRayType(EXRayMatType type) = 0;
    virtual void SetWeaponXRayType(EXRayMatType type) = 0;
    virtual void SetTag(const std::string& tag) = 0;

    bool IsSelect = false;
    bool isRun_2 = false; // its wings have a clip of their own for running
    int HeadIndex = 0;
    Callback<void(X3dModel* mount)> mountLoaded;
};

} // namespace client
