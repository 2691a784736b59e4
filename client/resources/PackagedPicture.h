// Pictures that lie as plain PNG files in the package, where an update can replace them.
#pragma once

#include <memory>
#include <string>

#include "client/core/Prelude.h"
#include "engine/graphics/Texture.h"
#include "engine/objects/Routine.h"

namespace client {

// The newest copy of the file; the result stays as it was when there is none that can be read.
Routine FetchPicture(std::string file, std::shared_ptr<Owned<Texture>> result);

} // namespace client
