// Who makes effects and scenery for those who stand below. None as long as nobody can show any.
#pragma once

#include <cstdint>

#include "client/core/Question.h"
#include "engine/objects/Callback.h"

namespace engine {
class SceneObject;
}

namespace client {

class EffectHandle;
class SceneryPiece;
struct MapObject;

namespace ask {

inline constinit Question<EffectHandle*(uint32_t effectId, bool autoDestory, int cacheCount)> newEffect{"newEffect"};
// Below a parent. So many of its number wait for the next use.
inline constinit Question<SceneryPiece*(const MapObject& record, SceneObject* parent,
                                        Callback<void(SceneryPiece* piece)> loadDone, int cacheCount)>
    newSceneryPiece{"newSceneryPiece"};

} // namespace ask

} // namespace client
