// What happens with windows and ground when the player comes into a scene of some kind and leaves it.
#pragma once

#include <vector>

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
    std::vector<int> m_uiShowStack; // the windows of the main screen
};

// Login and character selection.
class XSceneData_CharScene : public XSceneDataBase {
public:
    void OnLoaded() override;
};

} // namespace client
