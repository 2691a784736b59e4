/*
 * Sets up the cameras of the widgets and keeps a list of the enabled ones, which tells where
 * touches are looked for. The first one enabled brings the touch handling into the frame; when the
 * last one goes, everything still pressed is released.
 */
#include "engine/widgets/UICamera.h"

#include <algorithm>

#include "engine/graphics/Camera.h"
#include "engine/graphics/Display.h"
#include "engine/objects/Frame.h"
#include "engine/widgets/WidgetTouches.h"

namespace engine {

namespace {

std::vector<UICamera*> g_cameras;

} // namespace

DESCRIBE(UICamera) {}

std::vector<Camera*> UICamera::All() {
    std::vector<Camera*> cameras;
    for (UICamera* one : g_cameras) {
        if (auto* camera = one->GetComponent<Camera>(); camera && camera->IsRunning())
            cameras.push_back(camera);
    }
    // The sort is stable, so cameras of equal depth keep the order in which they were enabled.
    std::stable_sort(cameras.begin(), cameras.end(),
                     [](const Camera* a, const Camera* b) { return a->depth > b->depth; });
    return cameras;
}

Vector2 UICamera::HalfView(int layer) {
    for (UICamera* one : g_cameras) {
        auto* camera = one->GetComponent<Camera>();
        if (camera && camera->SeesLayer(layer))
            return {camera->halfHeight * camera->Aspect(), camera->halfHeight};
    }
    // A screen of 1280 by 720 gives about 1.78 by 1.
    float aspect = static_cast<float>(Display::Width()) / static_cast<float>(std::max(Display::Height(), 1));
    return {halfHeight * aspect, halfHeight};
}

void UICamera::OnCreate() {
    auto* camera = Owner().GetOrAddComponent<Camera>();
    camera->orthographic = true;
    camera->halfHeight = halfHeight;
    camera->nearClip = -clip;
    camera->farClip = clip;
    Owner().SetPosition(Vector3(0));
    Owner().SetRotation(Quaternion(1, 0, 0, 0));
}

void UICamera::OnEnable() {
    // Static, so that Run joins the frame once, however many cameras are enabled.
    static const JoinsFrame joined(Stage::Input, WidgetTouches::Run);
    g_cameras.push_back(this);
}

void UICamera::OnDisable() {
    std::erase(g_cameras, this);
    if (g_cameras.empty())
        WidgetTouches::ReleaseAll();
}

} // namespace engine
