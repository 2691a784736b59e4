// What a scene needs of whatever shows a thing of its scenery, which X3dSceneModel does: it is placed as its record
// tells, and goes with DestroyObject(true).
#pragma once

#include "client/core/Question.h"
#include "client/presentation/assets/MapObject.h"
#include "client/presentation/assets/SelfOwnedAsset.h"

namespace client {

class SceneryPiece : public SelfOwnedAsset {
    DESCRIBED(SceneryPiece, SelfOwnedAsset)

public:
    // With the piece once it stands, or with none when it was destroyed meanwhile.
    using OnModelLoadDone = Callback<void(SceneryPiece* piece)>;

    virtual const MapObject& TheMapObject() const = 0;
};

namespace ask {

// A new piece below a parent; none as long as nobody can show any. So many of its number wait for the next use.
inline constinit Question<SceneryPiece*(const MapObject& record, SceneObject* parent,
                                        SceneryPiece::OnModelLoadDone loadDone, int cacheCount)>
    newSceneryPiece{"newSceneryPiece"};

} // namespace ask

} // namespace client
