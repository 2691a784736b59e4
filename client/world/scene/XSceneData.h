// What happens with windows, camera and ground when the player comes into a scene of some kind and leaves it.
#pragma once

#include <vector>

#include "client/core/Prelude.h"
#include "engine/objects/Math.h"

namespace client {

class XSceneDataBase {
public:
    virtual ~XSceneDataBase() = default;
    // The scene stands. Sets IsDone at once or later; the load waits for it.
    virtual void OnLoaded() = 0;
    virtual void OnLeaveScene() {}

    bool IsDone = false;
};

// The places of the game.
class XSceneData_Normal : public XSceneDataBase {
public:
    void OnLoaded() override;
    void OnLeaveScene() override;

private:
    void StoreCamera();
    void RestoreCamera() const;

    std::vector<int> m_uiShowStack; // the windows of the main screen
    Vector3 m_camPosition{0};
    Quaternion m_camRotation = Quaternion(1, 0, 0, 0);
};

// Login and character selection.
class XSceneData_CharScene : public XSceneDataBase {
public:
    void OnLoaded() override;
};

} // namespace client
