// A spot where one can dig. How long that takes, and what comes of it, is the server's business.
#pragma once

#include "client/world/entities/XGameObject.h"

namespace client {

class XMineObject : public XGameObject {
    DESCRIBED(XMineObject, XGameObject)

public:
    explicit XMineObject(uint64_t handle);

    void Appear() override;
    void OnModelLoaded() override;
    float GetClickDistance() const override;
    void OnTouchDown(const Vector3& clickPoint) override;
};

} // namespace client
