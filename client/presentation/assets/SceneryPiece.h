// What a scene needs of whatever shows a thing of its scenery, which X3dSceneModel does: it is placed as its record
// tells, and goes with DestroyObject(true).
#pragma once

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

} // namespace client
