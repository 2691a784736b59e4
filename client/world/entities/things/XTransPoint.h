// A gate of the place. The server takes through it whoever stands in it.
#pragma once

#include "client/world/entities/XGameObject.h"

namespace client {

// One that the server doesn't know.
struct XTransPointAppearInfo {
    explicit XTransPointAppearInfo(uint32_t transId = 0) : ID(s_next++), TransID(transId) {}
    static void Describe(ClassBuilder<XTransPointAppearInfo>& self);

    uint64_t ID; // its handle
    uint32_t TransID;

private:
    static inline uint64_t s_next = 1;
};

class XTransPoint : public XGameObject {
    DESCRIBED(XTransPoint, XGameObject)

public:
    explicit XTransPoint(uint64_t handle);

    // By the number that the server gave it; none while it is out of sight.
    static XTransPoint* GetByIndex(uint32_t index);

    EHeadBoard_Type HeadBoardType() const override { return EHeadBoard_Type::EHeadBoard_Type_Trans; }
    void SetModelScale(float x, float y, float z);

    bool OnServerAppear(const SLogicEntityAppear& message) override;
    void Appear() override;
    void OnModelLoaded() override;
    float GetClickDistance() const override;
    void OnMouseUpAsButton(int mouseCode) override;

private:
    void OnUpdateModelScale();
    void ShowBoard();

    Vector3 m_ModelScale{1};
};

} // namespace client
