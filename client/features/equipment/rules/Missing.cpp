#include "client/features/equipment/rules/Missing.h"

#include "client/tables/XStringManager.h"
#include "client/ui/services/Hints.h"
#include "tables/XCfgItem.h"
#include "ui/EUIPanel.h"

namespace client {

namespace {

constexpr int missingText = 625300;
constexpr int coins = 5418, yuanbao = 5419; // what they are among the things

} // namespace

void GuideToGet(Award award, int item) {
    if (ask::guideToGet.IsAnswered())
        return ask::guideToGet(static_cast<int>(award), EUIPanel::eStrengthenWindowUI, item);
    int thing = award == Award::Coins ? coins : award == Award::Yuanbao ? yuanbao : item;
    if (const XCfgItem* row = XCfgItemMgr::SP().GetConfig(thing))
        ask::showNotice(ENotice_Type::ENoitce_Type_CenterTip, XStringManager::SP().Format(missingText, row->Name()));
}

} // namespace client
