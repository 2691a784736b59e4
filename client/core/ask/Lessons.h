// The lessons of the tutorial, as the rest of the game sees them.
#pragma once

#include "client/core/Question.h"
#include "engine/objects/SceneObject.h"

namespace client::ask {

// The tutorial begins for him.
inline constinit Question<void(bool isNew)> noteNewActor{"noteNewActor"};
// Some of its steps wait for a certain day since the server opened.
inline constinit Question<void(int openDay)> guideThroughDay{"guideThroughDay"};
// The player can't do what the step of a lesson wants of him: it ends, and comes again another time.
inline constinit Question<void()> putOffLesson{"putOffLesson"};

// --- What a lesson may point at ---
// That button, by its row in the table GuideButton.
inline constinit Question<void(int row, SceneObject* button, const Callback<void(SceneObject*)>& click)>
    registerGuideButton{"registerGuideButton"};
// That slot, whose skill has opened.
inline constinit Question<void(int slot)> guideToSkill{"guideToSkill"};
// The button that offers the first weapon. The lesson goes on when the offer has run out.
inline constinit Question<void(SceneObject* button, const Callback<void(SceneObject*)>& click)> guideToWear{
    "guideToWear"};
inline constinit Question<void()> endGuideToWear{"endGuideToWear"};
// The one that leaves the window, with which a lesson may end: it does `leave`. Else the lesson goes on.
inline constinit Question<void(SceneObject* exit, const Callback<void()>& leave)> guideToExit{"guideToExit"};

} // namespace client::ask
