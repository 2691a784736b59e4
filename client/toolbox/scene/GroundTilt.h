// Leans as the ground below does, so that rings, arrows and shadows don't sink into slopes. It stands between the
// object that moves and turns and the flat thing itself.
#pragma once

#include "client/core/Prelude.h"
#include "engine/objects/Component.h"

namespace client {

class GroundTilt : public Component {
    DESCRIBED(GroundTilt, Component)

public:
    float reach = 0.7f; // how far from the middle the ground counts

    void OnEnable() override { m_moveCount = 0; }
    void OnLateFrame() override;

private:
    uint32_t m_moveCount = 0; // of the object above, when it leaned last
};

} // namespace client
