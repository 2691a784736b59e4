// What can be done with the player whose name or head was tapped. It opens towards the middle of the screen.
#pragma once

#include "client/ui/XUIBase.h"

namespace engine {
class Sprite;
}

namespace client {

class ChatPlayerMenu : public XUIBase {
    DESCRIBED(ChatPlayerMenu, XUIBase)

public:
    void OnCreate(SceneObject* root) override;
    void SetPosition(const Vector3& position); // in the world

private:
    void Choose(int row);

    Ref<Sprite> m_back;
    Ref<SceneObject> Grid, Item, m_outside;
};

} // namespace client
