/*
 * Turns the forge's kinds of award into calls to the guide and reads of the player's money.
 */
#include "client/features/equipment/rules/Missing.h"

#include "client/ui/services/Hints.h"
#include "client/world/entities/XMainPlayer.h"
#include "ui/EUIPanel.h"

namespace client {

void GuideToGet(Award award, int item) {
    ask::guideToGet(static_cast<int>(award), EUIPanel::eStrengthenWindowUI, item);
}

// Whatever isn't Coins or BoundYuanbao, Item included, is read as Yuanbao. Without a player it is
// 0.
int64_t Owned(Award money) {
    XMainPlayer* player = XMainPlayer::Get();
    int attribute = money == Award::Coins          ? EPD::PROP_ACTOR_COIN
                    : money == Award::BoundYuanbao ? EPD::PROP_ACTOR_BIND_YUANBAO
                                                   : EPD::PROP_ACTOR_YUANBAO;
    return player ? player->DynamicAttrs().GetUInt(attribute) : 0;
}

} // namespace client
