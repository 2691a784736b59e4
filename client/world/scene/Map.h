// What stands in a place: houses, trees, rocks, as its placement file lists them.
#pragma once

#include "client/core/Prelude.h"
#include "engine/objects/description/Class.h"
#include "engine/objects/Routine.h"

namespace client {

class MapObjects;

class Map {
public:
    // Nothing stands any more, also not what was still on its way.
    void ClearSceneModels();
    // Furnishes the surroundings of the main player, once the place is open. Ends when all of it is there, or takes too
    // long; what is missing comes later then.
    Routine SwitchScene(int mapID);
    // What has been furnished is all there.
    bool IsInitOver() const;

    // Of the ground, in units; 0 where there is none.
    Vector3 MapSize() const;
    int MapWidth() const { return static_cast<int>(MapSize().x); }
    int MapHeight() const { return static_cast<int>(MapSize().z); }
    MapObjects* Objects() const; // where all of it hangs

    static void Describe(ClassBuilder<Map>& self);
};

} // namespace client
