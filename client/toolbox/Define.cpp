#include "client/toolbox/Define.h"

namespace client {

DESCRIBE(tagPlayerList) {
    FIELD(enLookEquip);
    FIELD(enPrivateChat);
    FIELD(enJoinTeam);
    FIELD(enDirectTrade);
    FIELD(enCount);
}

} // namespace client
