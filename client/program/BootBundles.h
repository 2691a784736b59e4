// The bundles that are packed into the program: scenes, windows and pictures of the boot.
#pragma once

namespace client {

void OpenBootBundles();

} // namespace client
