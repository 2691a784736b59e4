#include "client/ui/pages/Page.h"

namespace client {

void XUTPage::ShowView(XPageView& view) {
    if (view.IsMade()) {
        view.Show();
        return OnViewShown();
    }
    auto made = [this, &view] {
        view.SetShow(IsViewShow);
        if (IsViewShow)
            OnViewShown();
    };
    m_request.Make(view, From, Root.Get(), {this, made});
}

DESCRIBE(XPageView) {}
DESCRIBE(XUTPage) {}

} // namespace client
