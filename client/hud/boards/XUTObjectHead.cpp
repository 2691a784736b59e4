/*
 * Hands a kind's board to the bodies that ask for it: at once if it is there, otherwise they wait
 * in m_reqList until OnBillboardCreated serves them.
 */
#include "client/hud/boards/XUTObjectHead.h"

namespace client {

void XUTObjectHead::Reset() {
    if (BaseBillboardUI)
        BaseBillboardUI->Owner().Destroy();
    XUICtrlTemplate::Reset();
}

bool XUTObjectHead::ShowBillboard(Object* avatar) {
    auto* asking = dynamic_cast<X3dAvatar*>(avatar);
    if (asking && BillboardUI())
        asking->OnBillBoardShow(BillboardUI());
    else if (asking)
        m_reqList.emplace_back(asking);
    return XUICtrlTemplate::ShowBillboard(avatar);
}

void XUTObjectHead::OnBillboardCreated(Object* view) {
    XUICtrlTemplate::OnBillboardCreated(view);
    // The list is emptied before the calls, so a body that asks again meanwhile can't upset the
    // loop.
    for (const Ref<X3dAvatar>& asking : std::exchange(m_reqList, {})) {
        if (asking && BillboardUI())
            asking->OnBillBoardShow(BillboardUI());
    }
}

DESCRIBE(XUTObjectHead) {}
DESCRIBE(XUIPlayerHead) {}
DESCRIBE(XUINpcHead) {}
DESCRIBE(XUIMonsterHead) {}
DESCRIBE(XUITransHead) {}

} // namespace client
