// Hears presses on its object's collider through everything that lies above it, on any layer. It takes nothing from
// the widgets there.
#pragma once

#include <optional>

#include "engine/objects/SceneObject.h"

namespace engine {

class PressBox : public Component {
    DESCRIBED(PressBox, Component)

public:
    // The object, whether it was pressed or released, and the place in the world. The release comes wherever the
    // finger is.
    CallbackList<void(SceneObject*, bool, Vector3)> onPress;

    bool IsPressed() const { return m_touch.has_value(); }

    void OnFrame() override;
    void OnDisable() override;

private:
    std::optional<int> m_touch;
    Vector3 m_point{0};
};

} // namespace engine
