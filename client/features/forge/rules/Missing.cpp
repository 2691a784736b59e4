#include "client/features/forge/rules/Missing.h"

#include "client/core/ask/Notices.h"
#include "client/world/entities/XMainPlayer.h"
#include "ui/EUIPanel.h"

namespace client {

void GuideToGet(int award, int item) {
    ask::guideToGet(award, EUIPanel::eStrengthenWindowUI, item);
}

int64_t Owned(int money) {
    XMainPlayer* player = XMainPlayer::Get();
    int attribute = money == AwardType::Coins          ? EPD::PROP_ACTOR_COIN
                    : money == AwardType::BoundYuanbao ? EPD::PROP_ACTOR_BIND_YUANBAO
                                                       : EPD::PROP_ACTOR_YUANBAO;
    return player ? player->DynamicAttrs().GetUInt(attribute) : 0;
}

} // namespace client
