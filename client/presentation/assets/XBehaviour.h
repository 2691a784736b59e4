// Brings touches on a thing of the scene to whom they concern. Every model carries one.
#pragma once

#include "client/script/LLuaBehaviourBase.h"
#include "engine/physics/Collider.h"

namespace client {

// The kind of a thing. Of several under a finger the lowest is touched.
enum class EBehaviourType {
    e_BehaviourType_MainPlayer = 0,
    e_BehaviourType_OtherPlayer = 1,
    e_BehaviourType_Npc = 2,
    e_BehaviourType_Monster = 3,
    e_BehaviourType_Mount = 4,
    e_BehaviourType_TransPoint = 5,
    e_BehaviourType_GatherObject = 6,
    e_BehaviourType_MineObject = 7,
    e_BehaviourType_Weapon = 8,
    e_BehaviourType_OtherWeapon = 9,
    e_BehaviourType_DropItem = 10,
    e_BehaviourType_Trap = 11,
    e_BehaviourType_Landscape = 12,
    e_BehaviourType_Terrain = 13,
    e_BehaviourType_Base = 14,
    e_BehaviourType_Wing = 15
};

// Who hears touches: entities and the ground. An Object, so that whoever calls it can tell when it is gone.
class IBehaviourListener {
public:
    // `point` is where the thing was hit, in the world; `mouseCode` 0 is the left button, 1 the right one.
    virtual void OnTouchDown(const Vector3& point) {}
    virtual void OnMouseDown(int mouseCode, const Vector3& point) {}
    virtual void OnMouseUp(int mouseCode) {}
    virtual void OnMouseUpAsButton(int mouseCode) {}
    virtual void OnMouseEnter() {}
    virtual void OnMouseExit() {}
    virtual void OnControllerColliderHit(Collider* hit) {}
    virtual void OnCancelSelect() {}

    virtual Object& ListeningObject() = 0;

protected:
    ~IBehaviourListener() = default;
};

// Looks on a listener, and reads as none once its object is gone.
template <class Listener>
class ListenerRef {
public:
    ListenerRef() = default;
    ListenerRef(Listener* listener)
        : m_object(listener ? &listener->ListeningObject() : nullptr), m_listener(listener) {}

    Listener* Get() const { return m_object ? m_listener : nullptr; }
    Listener* operator->() const { return Get(); }
    explicit operator bool() const { return Get(); }

private:
    Ref<Object> m_object;
    Listener* m_listener = nullptr;
};
using BehaviourListenerRef = ListenerRef<IBehaviourListener>;

class XBehaviour : public LLuaBehaviourBase {
    DESCRIBED(XBehaviour, LLuaBehaviourBase)

public:
    EBehaviourType BehaType = EBehaviourType::e_BehaviourType_Base;
    Callback<void()> delayAnim; // for an event of a clip, see InvokeAnim

    void AddListener(IBehaviourListener* listener) { m_listener = listener; } // the only one
    IBehaviourListener* Listener() const { return m_listener.Get(); }

    // From whoever finds out what was touched.
    void WeOnTouchDown(const Vector3& point);
    void WeOnMouseDown(int mouseCode, const Vector3& point);
    void WeOnMouseUp(int mouseCode);
    void WeOnMouseUpAsButton(int mouseCode);
    void WeOnMouseEnter();
    void WeOnMouseExit();
    void OnControllerColliderHit(Collider* hit);
    void OnCancelSelect();

    // What the last press picked, and the one before it.
    static inline Ref<XBehaviour> CurBehaviour;
    static inline Ref<XBehaviour> LastBehaviour;

    // After so many seconds, unless the thing is hidden or gone by then.
    void InvokeBack(float seconds, Callback<void()> action);
    void InvokeAnim() { delayAnim(); }

private:
    BehaviourListenerRef m_listener;
};

} // namespace client
