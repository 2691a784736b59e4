/*
 * Ends a drag once: a repeated End, or one without a Begin, sends no events.
 */
#include "client/slots/XDragMgr.h"

#include "client/core/XEventManager.h"
#include "ui/EUIPanel.h"

namespace client {

void XDragMgr::End() {
    if (!std::exchange(IsDraging, false))
        return;
    SendEvent(EEvent::Cursor_ClearIcon, EUIPanel::eCursor);
    SendEvent(EEvent::UI_Destory, EUIPanel::eCursor);
}

DESCRIBE(XDragMgr) {}

} // namespace client
