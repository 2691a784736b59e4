/*
 * Projects the target into the view of the game camera and puts this object at the same point in
 * the view of the UI camera. OnStart finds the cameras and hides the board; each late frame then
 * settles visibility, places the object and hands the result to OnUpdate. Turning HeadBoardVisible
 * off stops the showing and hiding in those frames, but not the placing.
 */
#include "client/ui/widgets/UIFollowTarget.h"

namespace client {

void UIFollowTarget::SetVisible(bool visible) {
    // FollowingHead is no Component, so the cast is done at run time; a component that isn't one
    // gives null and nothing happens.
    auto* head = dynamic_cast<FollowingHead*>(SelfHead.Get());
    if (head && head->IsOriginalShow() != visible)
        head->SetVisible(visible);
}

void UIFollowTarget::OnStart() {
    // Without a target at the start it switches itself off, so setting one later isn't enough: it
    // must be enabled too.
    if (!target)
        return SetEnabled(false);
    if (!gameCamera)
        gameCamera = Camera::Of(target->Layer());
    if (!uiCamera)
        uiCamera = Camera::Of(Owner().Layer());
    if (gameCamera)
        mCameraBaseDistance = glm::length(gameCamera->Owner().LocalPosition());
    SetVisible(false); // until it has found its place
}

void UIFollowTarget::OnLateFrame() {
    if (target && !gameCamera)
        gameCamera = Camera::Of(target->Layer()); // the one before went with its place
    if (!target || !gameCamera) {
        if (HeadBoardVisible)
            SetVisible(false);
        return;
    }
    Vector3 point = gameCamera->WorldToViewport(target->Position());
    bool isInView = point.x > 0 && point.x < 1 && point.y > 0 && point.y < 1;
    // What is behind the camera would appear mirrored, unless all is seen in one size.
    bool isInFront = gameCamera->orthographic || point.z > 0;
    // With disableIfInvisible off, a point in front of the camera at x = 1.2 still counts as
    // visible and is placed beyond the edge.
    bool visible = isInFront && (isInView || !disableIfInvisible);
    if (HeadBoardVisible)
        SetVisible(visible);
    if (visible && uiCamera)
        Place(point);
    OnUpdate(visible);
}

void UIFollowTarget::Place(const Vector3& viewportPoint) {
    constexpr float depth = 20;
    Vector3 place = uiCamera->ViewportToWorld(viewportPoint);
    // The position set below is local, so the world point has to be brought into the parent's
    // space first.
    if (const SceneObject* parent = Owner().Parent())
        place = parent->PointToLocal(place);
    Owner().SetLocalPosition({std::floor(place.x), std::floor(place.y), depth});
    Owner().SetLocalScale(Vector3(uiCamera->halfHeight));
}

DESCRIBE(UIFollowTarget) {
    FIELD(HeadBoardVisible);
    FIELD(target);
    FIELD(SelfHead);
    FIELD(disableIfInvisible);
    FIELD(gameCamera);
    FIELD(uiCamera);
    FIELD(mCameraBaseDistance);
    METHOD(SetVisible);
}

} // namespace client
