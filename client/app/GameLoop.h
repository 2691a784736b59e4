// Makes the managers of the game and steps them once per frame, in the order that they rely on. It holds the place of
// the application object, which will take this over.
#pragma once

namespace client {

class GameLoop {
public:
    // Once, before the first scene.
    static void Start();
};

} // namespace client
