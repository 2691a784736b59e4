#include "client/features/character/ranks/Ranks.h"

#include "client/items/OwnThings.h"
#include "client/world/entities/XMainPlayer.h"

namespace client::ranks {

const XCfgTouxian* Own() {
    const XMainPlayer* player = XMainPlayer::Get();
    return player ? XCfgTouxianMgr::SP().GetConfig(player->TouxianId()) : nullptr;
}

const XCfgTouxian* After(const XCfgTouxian& rank) {
    return XCfgTouxianMgr::SP().GetConfig(rank.NextId());
}

uint32_t OwnPower() {
    const XMainPlayer* player = XMainPlayer::Get();
    return player ? player->BattlePower() : 0;
}

bool HasPowerToLeave(const XCfgTouxian& rank) {
    return OwnPower() >= static_cast<uint32_t>(rank.NeedFight());
}

int FirstMissing(const XCfgTouxian& rank) {
    for (size_t i = 0; i < rank.CostItemId().size(); ++i) {
        int item = rank.CostItemId()[i];
        if (OwnItems().GetItemCountByDataID(static_cast<uint32_t>(item)) < rank.CostItemCount()[i])
            return item;
    }
    return 0;
}

} // namespace client::ranks
