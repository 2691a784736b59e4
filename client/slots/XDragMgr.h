// The thing that the player carries from one slot to another: where it comes from. Slots that something is dropped on
// look here.
#pragma once

#include "client/core/Singleton.h"
#include "client/slots/ActionIcon_Type.h"

namespace client {

class XBaseActionIcon;

class XDragMgr : public XSingleton<XDragMgr> {
    DESCRIBED(XDragMgr, Object)

public:
    bool IsDraging = false;
    // The source stays after the drop.
    ActionIcon_Type IconType = ActionIcon_Type::ActionIcon_ComDef;
    uint32_t IconData = 0;
    Ref<XBaseActionIcon> SourceShopItem; // until the bag takes it

    void Begin(ActionIcon_Type type, int index) {
        IsDraging = true;
        SetSource(type, index);
    }
    // The lower 16 bits of the index count.
    void SetSource(ActionIcon_Type type, int index) {
        IconType = type;
        IconData = static_cast<uint16_t>(index);
    }
    // With the icon under the finger; nothing happens when there is no drag.
    void End();
};

} // namespace client
