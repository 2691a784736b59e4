// Hears presses on its object's box also where widgets lie over it, for windows that close at a press beside them. The
// box stands on the default layer, which widgets leave alone.
#pragma once

#include "client/core/Prelude.h"
#include "engine/objects/SceneObject.h"

namespace client {

class BoxEventPierce : public Component {
    DESCRIBED(BoxEventPierce, Component)

public:
    // The release comes wherever the finger is by then. Places are those of the widgets' world.
    Callback<void(bool isPress, Vector3 pos)> onPress;
    Callback<void(SceneObject* go, bool isPress, Vector3 pos)> onPressWithGo;

    void OnFrame() override;

private:
    void Tell(bool isPress, const Vector3& pos);

    bool mIsPress = false;
};

} // namespace client
