#include "client/items/IndexItem.h"

namespace client {

DESCRIBE(IndexItem) {
    FIELD(bagIndex);
    FIELD(userItem);
}

} // namespace client
