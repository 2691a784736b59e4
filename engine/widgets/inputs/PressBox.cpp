/*
 * Checks the frame's touches directly against its own collider, using the first of the UI cameras.
 * One finger at a time holds the box: m_touch keeps its id from the press to the release, and
 * other fingers are ignored meanwhile. A box that is disabled while held reports the release with
 * the last known point.
 */
#include "engine/widgets/inputs/PressBox.h"

#include "engine/graphics/Camera.h"
#include "engine/input/Input.h"
#include "engine/physics/Collider.h"
#include "engine/widgets/UICamera.h"

namespace engine {

DESCRIBE(PressBox) {
    FIELD(onPress);
    METHOD(IsPressed);
}

void PressBox::OnFrame() {
    std::vector<Camera*> cameras = UICamera::All();
    auto* collider = GetComponent<Collider>();
    if (cameras.empty() || !collider || !collider->IsRunning())
        return;
    std::vector<Touch> touches(Input::Touches().begin(), Input::Touches().end());
    for (const Touch& touch : touches) {
        m_point = cameras.front()->ScreenToWorld(Vector3(touch.position, 0));
        if (touch.pressed && !m_touch && collider->CastRay(cameras.front()->RayThrough(touch.position))) {
            m_touch = touch.id;
            onPress(&Owner(), true, m_point);
        }
        if (touch.released && m_touch == touch.id) {
            m_touch.reset();
            onPress(&Owner(), false, m_point);
        }
    }
}

void PressBox::OnDisable() {
    if (!m_touch)
        return;
    // Cleared before the call, so a handler finds IsPressed already false.
    m_touch.reset();
    onPress(&Owner(), false, m_point);
}

} // namespace engine
