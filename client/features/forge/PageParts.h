// What the views of the forge's pages are made of.
#pragma once

#include "client/items/XItemManager.h"
#include "client/presentation/effects/X3dEffect.h"
#include "client/slots/ShowSlots.h"
#include "client/ui/XUIBase.h"

namespace client {

// A slot of the template that shows one thing; a tap opens its tip.
class PageSlot {
public:
    void Bind(SceneObject* cell);
    // None hides it. Also a kind of thing by its number, which he needn't own.
    void Show(const XItemManager::Item& item);
    void Show(uint32_t itemId);
    SceneObject* Cell() const { return m_cell.Get(); }

private:
    Ref<SceneObject> m_cell;
    XItemActionIcon m_slot;
};

// An effect in the middle of a widget, before it. One that doesn't end by itself stays as long as the widget.
X3dEffect* PlayEffectOn(SceneObject* place, uint32_t id, bool endsByItself = true);

} // namespace client
