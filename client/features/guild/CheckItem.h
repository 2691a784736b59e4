// A check box by which the pages of the guild sift their lists. It tells of each tap by Guild_ClickCheckBox; the page
// asks it how it stands.
#pragma once

#include "client/core/Prelude.h"
#include "client/features/guild/StoreFilters.h"
#include "engine/objects/SceneObject.h"

namespace client {

class CheckItem : public Object {
    DESCRIBED(CheckItem, Object)

public:
    CheckItem(GuildStoreCheckFlag kind, SceneObject& box);

    GuildStoreCheckFlag Kind() const { return m_index; }
    bool IsCheck() const { return m_isCheck; }
    // Without an object it stays as it is, and is told of again.
    void OnClickCheck(SceneObject* clicked);
    void SetCheckFlag(bool); // shows its mark as it stands, whatever is given

private:
    GuildStoreCheckFlag m_index;
    Ref<SceneObject> m_mark;
    bool m_isCheck = false;
};

} // namespace client
