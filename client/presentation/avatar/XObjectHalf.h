// The board at half the height of a body, for short hints.
#pragma once

#include "client/ui/XUIBaseLogic.h"

namespace client {

enum class EObjectHalfHintType { eHalfHint_Up, eHalfHint_Down, eHalfHint_Count };

class XObjectHalf : public XUIBaseLogic {
    DESCRIBED(XObjectHalf, XUIBaseLogic)

public:
    bool Init() override;
    // Times the size that it was made with.
    void SetScale(float scale) { Owner().SetLocalScale(m_originalScale * scale); }
    virtual void FlyHalfHint(EObjectHalfHintType kind, const std::string& text) {}

private:
    Vector3 m_originalScale{1};
};

} // namespace client
