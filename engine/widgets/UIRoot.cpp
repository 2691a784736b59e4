/*
 * Scales the root so that its manual height in design pixels fills the camera's height of 2, and
 * finds the root that belongs to an object.
 */
#include "engine/widgets/UIRoot.h"

#include <algorithm>

#include "engine/graphics/Display.h"
#include "engine/objects/Scene.h"
#include "engine/widgets/ScreenAnchor.h"

namespace engine {

DESCRIBE(UIRoot) {
    self.Field<&UIRoot::m_manualHeight, &UIRoot::SetManualHeight>("manualHeight");
    METHOD(ActiveHeight);
    METHOD(ActiveWidth);
}

void UIRoot::SetManualHeight(int height) {
    // At least 1, as Apply divides by it.
    m_manualHeight = std::max(height, 1);
    if (!IsRunning())
        return;
    Apply();
    ScreenAnchor::ApplyAll();
}

float UIRoot::ActiveWidth() const {
    // With 720 on a screen of 1920 by 1080 this is 720 * 1920 / 1080 = 1280.
    return static_cast<float>(m_manualHeight) * static_cast<float>(Display::Width()) /
           static_cast<float>(std::max(Display::Height(), 1));
}

UIRoot* UIRoot::Of(const SceneObject& object) {
    if (UIRoot* above = object.GetComponentAbove<UIRoot>())
        return above;
    std::vector<UIRoot*> roots = Scene::FindComponents<UIRoot>();
    return roots.empty() ? nullptr : roots.front();
}

void UIRoot::Apply() {
    Owner().SetLocalScale(Vector3(2.0f / static_cast<float>(m_manualHeight)));
}

} // namespace engine
