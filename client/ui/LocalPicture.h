// Pictures that lie as files beside the bundles, where a later version may replace them.
#pragma once

#include <initializer_list>
#include <memory>

#include "client/core/Prelude.h"
#include "engine/graphics/textures/Texture.h"
#include "engine/objects/Routine.h"

namespace client {

// The newest copy of the first of these files that can be read; none when there is none. Any routine can wait for it.
Routine FetchPicture(std::initializer_list<const char*> files, std::shared_ptr<Owned<Texture>> result);

} // namespace client
