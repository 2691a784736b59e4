/*
 * Turns a press whose ray strikes its own object, and the release that follows, into the two
 * callbacks; mIsPress ties them together, so a release without such a press goes untold.
 */
#include "client/ui/widgets/BoxEventPierce.h"

#include "client/toolbox/GlobalData.h"
#include "engine/graphics/Camera.h"
#include "engine/input/Input.h"
#include "engine/physics/Physics.h"

namespace client {

void BoxEventPierce::OnFrame() {
    const Camera* camera =
        Input::WasPressed() || Input::WasReleased() ? Camera::Of(Global3dDefine::Layer_UI_2D) : nullptr;
    if (!camera)
        return;
    Vector2 finger = Input::Pointer();
    Vector3 pos = camera->ScreenToWorld(Vector3(finger, 0));
    auto isOwn = [this](const RayHit& hit) { return &hit.Object() == &Owner(); };
    // Looks through every hit along the ray, not just the nearest, so what lies in front doesn't
    // hide this object.
    if (Input::WasPressed() && std::ranges::any_of(Physics::CastRayAll(camera->RayThrough(finger), 1), isOwn))
        Tell(true, pos);
    if (Input::WasReleased() && mIsPress)
        Tell(false, pos);
}

void BoxEventPierce::Tell(bool isPress, const Vector3& pos) {
    mIsPress = isPress;
    onPress(isPress, pos);
    onPressWithGo(&Owner(), isPress, pos);
}

DESCRIBE(BoxEventPierce) {
    FIELD(onPress);
    FIELD(onPressWithGo);
}

} // namespace client
