/*
 * Keeps one camera for a layer of its own, and a render texture as large as a widget's share of
 * the real screen. DrawInto takes the texture, makes it the camera's target and hands it to the
 * widget; without that call the camera gets no target here. The destructor gives back the texture
 * and destroys the camera's object.
 */
#include "tools/gallery/Stage.h"

#include <algorithm>

#include "engine/graphics/Display.h"
#include "engine/objects/SceneObject.h"
#include "engine/widgets/UIRoot.h"

namespace tools {

Stage::~Stage() {
    if (m_picture)
        m_picture->GiveBack();
    if (m_camera)
        m_camera->Owner().Destroy();
}

engine::Camera& Stage::GetCamera() {
    if (!m_camera) {
        m_camera = engine::SceneObject::Make("StageCamera")->AddComponent<engine::Camera>();
        m_camera->layers = 1u << layer;
        // Only the cameras there are now lose this layer; one made later keeps whatever layers it
        // is given.
        for (engine::Camera* other : engine::Camera::All()) {
            if (other != m_camera.Get())
                other->layers &= ~m_camera->layers;
        }
    }
    return *m_camera;
}

void Stage::DrawInto(engine::TextureWidget& widget) {
    // As fine as the screen, which may have more pixels than the design.
    auto* root = engine::UIRoot::Of(widget.Owner());
    // With a display 1440 high and an active height of 720 this is 2, so a widget 300 wide gets a
    // picture 600 wide.
    float fine = root ? static_cast<float>(engine::Display::Height()) / static_cast<float>(root->ActiveHeight()) : 1;
    int width = std::max(1, static_cast<int>(static_cast<float>(widget.Width()) * fine));
    int height = std::max(1, static_cast<int>(static_cast<float>(widget.Height()) * fine));
    if (m_picture && m_picture->Width() == width && m_picture->Height() == height)
        return;
    if (m_picture)
        m_picture->GiveBack();
    m_picture = engine::RenderTexture::Take(width, height, "Stage");
    GetCamera().target = m_picture;
    GetCamera().depth = -10; // before the widgets
    widget.SetTexture(m_picture.Get());
}

} // namespace tools
