// The lessons of the tutorial, as windows see them.
#pragma once

#include "client/core/Question.h"
#include "engine/objects/SceneObject.h"

namespace client {

namespace ask {
// A lesson may point at that button, by its row in the table GuideButton.
inline constinit Question<void(int row, SceneObject* button, const Callback<void(SceneObject*)>& click)>
    registerGuideButton{"registerGuideButton"};
// The player can't do what the step of a lesson wants of him: it ends, and comes again another time.
inline constinit Question<void()> putOffLesson{"putOffLesson"};
} // namespace ask

} // namespace client
