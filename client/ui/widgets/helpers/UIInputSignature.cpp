/*
 * Registers a TextInput subclass that adds no behaviour of its own.
 */
#include "client/ui/widgets/helpers/UIInputSignature.h"

namespace client {

DESCRIBE(UIInputSignature) {}

} // namespace client
