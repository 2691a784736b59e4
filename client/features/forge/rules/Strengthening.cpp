#include "client/features/forge/rules/Strengthening.h"

#include "client/core/ask/Notices.h"
#include "client/features/forge/rules/Missing.h"

namespace client {

const XCfgStrengthenConsume* NextStep(const XUserItem& piece) {
    return XCfgStrengthenConsumeMgr::SP().GetConfig(piece.btStrong);
}

bool CanPay(const XCfgStrengthenConsume& step) {
    return Owned(AwardType::Coins) >= step.NeedGold();
}

bool CanGrow(const XUserItem& piece) {
    return piece.isBaseEquipment() && piece.btStrong < piece.GetItemMaxStrongLevel();
}

bool CanStrengthen(const XUserItem& piece) {
    const XCfgStrengthenConsume* step = NextStep(piece);
    return step && CanGrow(piece) && CanPay(*step);
}

} // namespace client
