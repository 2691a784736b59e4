// An effect that stands in a window, in front of its pictures, until somebody ends it.
#pragma once

#include "client/presentation/effects/X3dEffect.h"

namespace client {

class WindowEffect {
public:
    WindowEffect() = default;
    WindowEffect(const WindowEffect&) = delete;
    WindowEffect& operator=(const WindowEffect&) = delete;
    ~WindowEffect() { End(); }

    // Below that object, once: what is there already goes on.
    void Show(uint32_t id, SceneObject& parent, const Vector3& place = Vector3(0));
    // Shown again, it plays from its beginning.
    void SetVisible(bool isVisible);
    void End();

    // Plays once; `ended` is called then.
    static void Play(uint32_t id, SceneObject& parent, const Callback<void(X3dEffect*)>& ended);

private:
    Ref<X3dEffect> m_effect;
};

} // namespace client
