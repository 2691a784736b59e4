/*
 * Describes the fields of an order under their own names, which is how scripts reach them; a new
 * field needs its line here too.
 */
#include "client/script/PlatformPayParams.h"

namespace client {

DESCRIBE(PlatformPayParams) {
    FIELD(productId);
    FIELD(productName);
    FIELD(productDesc);
    FIELD(price);
    FIELD(FloatPrice);
    FIELD(buyNum);
    FIELD(coinNum);
    FIELD(serverId);
    FIELD(serverName);
    FIELD(roleId);
    FIELD(roleName);
    FIELD(roleLevel);
    FIELD(vip);
    FIELD(orderID);
    FIELD(extension);
    FIELD(payType);
    FIELD(sdkUsername);
    FIELD(spid);
}

} // namespace client
