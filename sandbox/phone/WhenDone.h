// What the phone's services do with an answer from the web.
#pragma once

#include <functional>

#include "engine/web/WebRequest.h"

namespace sandbox {

// At the start of a frame, with the request that is done. Until then it lives by itself.
void WhenDone(const engine::WebRequest& request, std::function<void(const engine::WebRequest&)> then);

} // namespace sandbox
