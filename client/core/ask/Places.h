// Where the player is.
#pragma once

#include "client/core/Question.h"

namespace client::ask {

inline constinit Question<int()> loadedSceneId{"loadedSceneId"};
inline constinit Question<int()> dungeonId{"dungeonId"};
inline constinit Question<bool()> isPvpScene{"isPvpScene"};
inline constinit Question<bool()> isInFightArea{"isInFightArea"};
// Whether the two scenes are different places, so that the way from one to the other needs a load.
inline constinit Question<bool(int newScene, int oldScene)> isNeedLoadScene{
    "isNeedLoadScene", [](int newScene, int oldScene) { return newScene != oldScene; }};

// --- While one loads ---
inline constinit Question<bool()> isLoadingScene{"isLoadingScene"};
// Events in the queue wait while a scene is being readied.
inline constinit Question<bool()> isReadyingScene{"isReadyingScene"};
// While it holds, the scene loader keeps the loading screen.
inline constinit Question<void(bool hold)> holdSceneLoader{"holdSceneLoader"};
// Since the player signed in.
inline constinit Question<bool()> hasEnteredGameScene{"hasEnteredGameScene"};

} // namespace client::ask
