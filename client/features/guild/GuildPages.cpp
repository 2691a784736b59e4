#include "client/features/guild/GuildPages.h"

namespace client {

void XGuildPage::Hide() {
    XPageView::Hide();
    onHidden();
}

DESCRIBE(XGuildPage) {}

} // namespace client
