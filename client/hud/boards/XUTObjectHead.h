// Keeps the template of a kind of board, and hands it to the bodies that ask for one, in their order.
#pragma once

#include <vector>

#include "client/presentation/avatar/X3dAvatar.h"
#include "client/ui/Window.h"
#include "client/ui/XUICtrlTemplate.h"

namespace client {

class XUTObjectHead : public XUICtrlTemplate {
    DESCRIBED(XUTObjectHead, XUICtrlTemplate)

public:
    XObjectHead* BillboardUI() const { return dynamic_cast<XObjectHead*>(BaseBillboardUI.Get()); }

    void Reset() override;
    bool ShowBillboard(Object* avatar) override;
    void OnBillboardCreated(Object* view) override;

private:
    std::vector<Ref<X3dAvatar>> m_reqList; // that wait for the template
};

class XUIPlayerHead : public XUTObjectHead {
    DESCRIBED(XUIPlayerHead, XUTObjectHead)

public:
    void Breathe() override;

private:
    bool m_hidesOwnName = false;
};
class XUINpcHead : public XUTObjectHead {
    DESCRIBED(XUINpcHead, XUTObjectHead)
};
class XUIMonsterHead : public XUTObjectHead {
    DESCRIBED(XUIMonsterHead, XUTObjectHead)
};
class XUITransHead : public XUTObjectHead {
    DESCRIBED(XUITransHead, XUTObjectHead)
};

} // namespace client
