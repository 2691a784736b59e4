#include "client/ui/widgets/helpers/SimpleHead.h"

namespace client {

// The object itself stays active, since its follower runs on it.
void SimpleHead::SetVisible(bool visible) {
    m_isShown = visible;
    for (SceneObject* part : Owner().Children())
        part->SetActive(visible);
}

DESCRIBE(SimpleHead) {
    METHOD(SetVisible);
}

} // namespace client
