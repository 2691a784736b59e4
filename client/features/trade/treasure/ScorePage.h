// The page of the points shop, in the treasure window.
#pragma once

#include <memory>

#include "client/core/Question.h"
#include "client/ui/XUICtrlBase.h"

namespace client::ask {

// With its view on that object of the window. As long as there is none, no way leads there.
inline constinit Question<std::unique_ptr<XUICtrlBase>(SceneObject* root)> newScorePage{"newScorePage"};

} // namespace client::ask
