/*
 * Passes touches, mouse events and collisions on to the one listener that is set, and can run an
 * action after a delay. The listener is looked up anew for each event through ListenerRef, so once
 * its object is gone the events simply end here.
 */
#include "client/presentation/assets/XBehaviour.h"

#include "engine/objects/Routine.h"

namespace client {

namespace {

// The action is taken by value, since the routine goes on after InvokeBack has returned and a
// reference would no longer hold.
Routine CallAfter(float seconds, Callback<void()> action) {
    co_await Seconds(seconds);
    action();
}

} // namespace

void XBehaviour::WeOnTouchDown(const Vector3& point) {
    // The plain pointer is used for this one call only. It must not be kept, as the listener may
    // be gone by the next event.
    if (IBehaviourListener* listener = m_listener.Get())
        listener->OnTouchDown(point);
}

void XBehaviour::WeOnMouseDown(int mouseCode, const Vector3& point) {
    if (IBehaviourListener* listener = m_listener.Get())
        listener->OnMouseDown(mouseCode, point);
}

void XBehaviour::WeOnMouseUp(int mouseCode) {
    if (IBehaviourListener* listener = m_listener.Get())
        listener->OnMouseUp(mouseCode);
}

void XBehaviour::WeOnMouseUpAsButton(int mouseCode) {
    if (IBehaviourListener* listener = m_listener.Get())
        listener->OnMouseUpAsButton(mouseCode);
}

void XBehaviour::WeOnMouseEnter() {
    if (IBehaviourListener* listener = m_listener.Get())
        listener->OnMouseEnter();
}

void XBehaviour::WeOnMouseExit() {
    if (IBehaviourListener* listener = m_listener.Get())
        listener->OnMouseExit();
}

void XBehaviour::OnControllerColliderHit(Collider* hit) {
    if (IBehaviourListener* listener = m_listener.Get())
        listener->OnControllerColliderHit(hit);
}

void XBehaviour::OnCancelSelect() {
    if (IBehaviourListener* listener = m_listener.Get())
        listener->OnCancelSelect();
}

void XBehaviour::InvokeBack(float seconds, Callback<void()> action) {
    // Returns at once; CallAfter holds the action until the seconds are over.
    StartRoutine(CallAfter(seconds, std::move(action)), "InvokeBack");
}

DESCRIBE(XBehaviour) {
    FIELD(BehaType);
    FIELD(delayAnim);
    METHOD(WeOnTouchDown);
    METHOD(WeOnMouseDown);
    METHOD(WeOnMouseUp);
    METHOD(WeOnMouseUpAsButton);
    METHOD(WeOnMouseEnter);
    METHOD(WeOnMouseExit);
    METHOD(OnCancelSelect);
    METHOD(InvokeBack);
    METHOD(InvokeAnim);
}

// The numbers are set in the header, and their order has a meaning: with an Npc (2) and the
// Terrain (13) under one finger, the Npc is touched.
DESCRIBE_ENUM(EBehaviourType) {
    MEMBER(e_BehaviourType_MainPlayer);
    MEMBER(e_BehaviourType_OtherPlayer);
    MEMBER(e_BehaviourType_Npc);
    MEMBER(e_BehaviourType_Monster);
    MEMBER(e_BehaviourType_Mount);
    MEMBER(e_BehaviourType_TransPoint);
    MEMBER(e_BehaviourType_GatherObject);
    MEMBER(e_BehaviourType_MineObject);
    MEMBER(e_BehaviourType_Weapon);
    MEMBER(e_BehaviourType_OtherWeapon);
    MEMBER(e_BehaviourType_DropItem);
    MEMBER(e_BehaviourType_Trap);
    MEMBER(e_BehaviourType_Landscape);
    MEMBER(e_BehaviourType_Terrain);
    MEMBER(e_BehaviourType_Base);
    MEMBER(e_BehaviourType_Wing);
}

} // namespace client
