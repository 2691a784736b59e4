#include "client/toolbox/GlobalData.h"

namespace client {

DESCRIBE(GlobalData) {
    FIELD(coinChangedCount).amount = true;
    FIELD(FubenBuyDoubleTip);
    FIELD(QiFuBuyTip);
}

} // namespace client
