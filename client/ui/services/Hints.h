// Words in the middle of the screen.
#pragma once

#include "client/core/ask/Notices.h"

namespace client {

void TellInMiddle(int text);
// For what no way leads to. Nothing about an item that isn't known.
void NameWhatIsMissing(int itemId);

} // namespace client
