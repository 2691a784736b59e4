// Keeps its object, in practice a head board with name and life bar, on the screen over a point of the 3D world, and
// hides the board while that point can't be seen.
#pragma once

#include "client/core/Prelude.h"
#include "engine/graphics/Camera.h"
#include "engine/objects/SceneObject.h"

namespace client {

// What the follower asks of a head board, which is a component besides.
class FollowingHead {
public:
    virtual bool IsOriginalShow() const = 0; // whether it is shown now
    virtual void SetVisible(bool visible) = 0;

protected:
    ~FollowingHead() = default;
};

class UIFollowTarget : public Component {
    DESCRIBED(UIFollowTarget, Component)

public:
    static inline bool HeadBoardVisible = true; // false: followers neither show nor hide their boards

    Ref<SceneObject> target;
    Ref<Component> SelfHead;        // a FollowingHead
    bool disableIfInvisible = true; // hides the board while the target is beyond the edges of the view

    // That which sees the target, and that which draws this object; found by their layers unless they are set.
    Ref<Camera> gameCamera;
    Ref<Camera> uiCamera;
    float mCameraBaseDistance = 0; // of the game camera from its parent, at the start

    void SetVisible(bool visible);

    void OnStart() override;
    void OnLateFrame() override;

protected:
    virtual void OnUpdate(bool visible) {}

private:
    void Place(const Vector3& viewportPoint);
};

} // namespace client
