/*
 * Puts the boards and the flying numbers into two panels behind the main screen, and carries
 * points of the world over to the widgets through the viewports of both cameras.
 */
#include "client/hud/HUDRoot.h"

#include "client/toolbox/GlobalData.h"
#include "engine/graphics/Camera.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/UICamera.h"

namespace client {

namespace {

constexpr int boardsOrder = -2, numbersOrder = -1; // the main screen has 0

} // namespace

void HUDRoot::OnStart() {
    Owner().GetOrAddComponent<Panel>()->SetSortingOrder(boardsOrder);
    // FlyRoot is static, so a second HUDRoot keeps the one that is there.
    if (FlyRoot)
        return;
    FlyRoot = SceneObject::Make("FlyRoot", &Owner());
    FlyRoot->SetLayer(Owner().Layer());
    FlyRoot->SetLocalScale(Vector3(UICamera::HalfView(Owner().Layer()).y));
    FlyRoot->AddComponent<Panel>()->SetSortingOrder(numbersOrder);
}

Vector3 HUDRoot::OnScreen(const Vector3& point) {
    const Camera* world = Camera::Main();
    const Camera* widgets = Camera::Of(Global3dDefine::Layer_UI_2D);
    // Without either camera the answer is 0.
    return world && widgets ? widgets->ViewportToWorld(world->WorldToViewport(point)) : Vector3(0);
}

DESCRIBE(HUDRoot) {
    FIELD(FlyRoot);
}

} // namespace client
