#include "client/world/scene/XTouchEventGate.h"

#include "client/app/Turns.h"
#include "client/core/XEventManager.h"
#include "client/toolbox/GlobalData.h"
#include "client/world/entities/XMainPlayer.h"
#include "client/world/scene/XCameraLogic.h"
#include "engine/input/Input.h"
#include "engine/physics/Physics.h"
#include "engine/widgets/WidgetTouches.h"

namespace client {

namespace {

const Turn g_breathe(AppFrame::XTouchEventGate, [] { XTouchEventGate::SP().Breathe(); });

} // namespace

void XTouchEventGate::Breathe() {
    if (!GlobalData::CanMouseDown)
        return;
    std::vector<Touch> touches(Input::Touches().begin(), Input::Touches().end());
    for (const Touch& touch : touches) {
        bool isFinger = touch.id >= -1; // or the mouse's left button
        if (touch.pressed && isFinger && !WidgetTouches::HasTaken(touch.id))
            Press(touch.position - touch.movement);
    }
}

XTouchEventGate::Picked XTouchEventGate::PickAt(const Vector2& screenPoint) {
    const Camera* camera = XCameraLogic::SP().mainCamera.Get();
    if (!camera)
        return {};
    uint32_t layers =
        Physics::LayerBit(Global3dDefine::Layer_GameObject) | Physics::LayerBit(Global3dDefine::Layer_Decal);
    Picked picked;
    for (const RayHit& hit : Physics::CastRayAll(camera->RayThrough(screenPoint), layers)) { // the nearest first
        auto* behaviour = hit.Object().GetComponent<XBehaviour>();
        if (!behaviour || !behaviour->Listener() || behaviour->BehaType == EBehaviourType::e_BehaviourType_MainPlayer)
            continue; // his own body hides nothing
        if (!picked.behaviour || behaviour->BehaType < picked.behaviour->BehaType)
            picked = {behaviour, hit.point};
    }
    return picked;
}

void XTouchEventGate::Press(const Vector2& screenPoint) {
    Picked picked = PickAt(screenPoint);
    Ref<XBehaviour> pressed = picked.behaviour;
    XBehaviour::CurBehaviour = pressed;
    if (!pressed)
        return;
    SendEvent(EEvent::Quest_EmptyQuest); // he goes his own way; automatic steps touch things without any finger
    if (XMainPlayer* player = XMainPlayer::Get())
        player->ForgetNextWalk();
    if (XBehaviour::LastBehaviour)
        XBehaviour::LastBehaviour->OnCancelSelect();
    if (!pressed) // whoever was left has ended this one
        return;
    pressed->WeOnTouchDown(picked.point);
    XBehaviour::LastBehaviour = pressed;
}

DESCRIBE(XTouchEventGate) {}

} // namespace client
