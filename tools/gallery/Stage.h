// Where the gallery shows what isn't made of widgets. It lies on a layer of its own, which one camera draws: onto the
// whole screen, or into a texture widget.
#pragma once

#include "engine/graphics/Camera.h"
#include "engine/widgets/TextureWidget.h"

namespace tools {

class Stage {
public:
    static constexpr int layer = 20; // no widget lies there

    ~Stage();

    engine::Camera& GetCamera();
    // Makes the picture as large as the widget is now, and shows it there.
    void DrawInto(engine::TextureWidget& widget);

private:
    engine::Ref<engine::Camera> m_camera;
    engine::Ref<engine::RenderTexture> m_picture;
};

} // namespace tools
