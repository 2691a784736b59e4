/*
 * Flips a box's state at a tap, shows it by the mark, and passes it on through ask before the
 * event goes out.
 */
#include "client/features/guild/CheckItem.h"

#include "client/core/XEventManager.h"
#include "client/features/guild/StoreFilters.h"
#include "client/ui/Parts.h"

namespace client {

CheckItem::CheckItem(GuildStoreCheckFlag kind, SceneObject& box) : m_index(kind), m_mark(box.Find("mark")) {
    OnTap(&box, {this, &CheckItem::OnClickCheck});
    // The state starts false, so the mark is hidden until the first tap.
    SetCheckFlag(m_isCheck);
}

void CheckItem::OnClickCheck(SceneObject* clicked) {
    if (clicked)
        m_isCheck = !m_isCheck;
    SetCheckFlag(m_isCheck);
    ask::setGuildStoreUICheckValue(m_isCheck, m_index);
    SendEvent(EEvent::Guild_ClickCheckBox, static_cast<int>(m_index));
}

void CheckItem::SetCheckFlag(bool) {
    SetShown(m_mark, m_isCheck);
}

DESCRIBE(CheckItem) {}

} // namespace client
