// How the application has places loaded, which world/scene and its kin carry out.
#pragma once

#include "client/core/Question.h"

namespace client {

enum class ESceneType;

namespace ask {

// Takes the old place down and asks for the new one, with RunSceneLoad and OpenScene.
inline constinit Question<void(int sceneId, ESceneType type)> loadPlace{"loadPlace"};
// The place stands: furnishes it, and ends the load.
inline constinit Question<void(int sceneId, ESceneType type)> enterPlace{"enterPlace"};
// Another scene of the same place, or the same one again: everybody stands in it without a load.
inline constinit Question<void(int sceneId, ESceneType type)> reenterPlace{"reenterPlace"};
// The engine begins to set up a scene, also that of the login.
inline constinit Question<void(int sceneId)> sceneBegins{"sceneBegins"};
// The player has come into a scene: its stories wait for him from now on.
inline constinit Question<void(int sceneId)> loadStoryTrigger{"loadStoryTrigger"};
inline constinit Question<void()> clearSceneModels{"clearSceneModels"};
inline constinit Question<void()> removeOtherEntities{"removeOtherEntities"};

} // namespace ask

} // namespace client
