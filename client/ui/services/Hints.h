// Words in the middle of the screen.
#pragma once

namespace client {

// For what no way leads to. Nothing about an item that isn't known.
void NameWhatIsMissing(int itemId);

} // namespace client
