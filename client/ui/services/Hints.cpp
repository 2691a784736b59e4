#include "client/ui/services/Hints.h"

#include "client/core/ask/Notices.h"
#include "client/tables/XStringManager.h"
#include "tables/XCfgItem.h"

namespace client {

void NameWhatIsMissing(int itemId) {
    constexpr int missingText = 623400;
    if (const XCfgItem* item = XCfgItemMgr::SP().GetConfig(itemId))
        Tell(ENotice_Type::ENoitce_Type_CenterTip, XStringManager::SP().Format(missingText, item->Name()));
}

} // namespace client
