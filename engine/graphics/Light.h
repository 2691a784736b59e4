// The scene's light: it falls along the object's forward direction, everywhere alike. The first active one counts;
// without any there is a friendly afternoon.
#pragma once

#include "engine/objects/Component.h"

namespace engine {

class Light : public Component {
    DESCRIBED(Light, Component)

public:
    Color color{1, 0.96f, 0.88f, 1};
    Color ambient{0.42f, 0.44f, 0.5f, 1}; // from all sides
    float strength = 0.65f;

    void OnEnable() override;
    void OnDisable() override;

    struct Values {
        Vector3 direction;
        Vector3 color;
        Vector3 ambient;
    };
    static Values Now();
};

} // namespace engine
