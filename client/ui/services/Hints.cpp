#include "client/ui/services/Hints.h"

#include "client/core/ask/GameText.h"
#include "client/tables/XStringManager.h"
#include "tables/XCfgItem.h"

namespace client {

void TellInMiddle(int text) {
    ask::showNotice(ENotice_Type::ENoitce_Type_CenterTip, ask::text(text));
}

void NameWhatIsMissing(int itemId) {
    constexpr int missingText = 623400;
    if (const XCfgItem* item = XCfgItemMgr::SP().GetConfig(itemId))
        ask::showNotice(ENotice_Type::ENoitce_Type_CenterTip, XStringManager::SP().Format(missingText, item->Name()));
}

} // namespace client
