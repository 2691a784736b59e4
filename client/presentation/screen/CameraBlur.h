// Shows a blurred still of the world behind windows. It stands on the camera whose picture is taken; the window
// "BlurBgUI" (content/windows/blur) shows it.
//
//     camera->Owner().GetOrAddComponent<CameraBlur>()->startDraw(camera);
//     …
//     blur->endDraw();
#pragma once

#include "client/core/Prelude.h"
#include "engine/graphics/Camera.h"
#include "engine/graphics/ImagePass.h"
#include "engine/objects/Routine.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/TextureWidget.h"

namespace client {

class CameraBlur : public ImagePass {
    DESCRIBED(CameraBlur, ImagePass)

public:
    // Opens the window. As soon as that can show the still, it is taken; until then the camera sees only the place,
    // and nobody in it.
    void startDraw(Camera* mainCamera);
    // Closes it. The camera sees all again, whether there was a still or not.
    void endDraw();
    // The window shows nothing more.
    void clean();
    // Of the window, asked of the scripts until they are there.
    TextureWidget* getTexture();
    Sprite* getMask();

    Ref<Shader> blurShader;                                // none: the one that the boot has loaded
    float onePixelWidth = 0.003f, onePixelHeight = 0.003f; // between the samples, as a share of the picture
    float delayTime = 0.2f;                                // seconds from the still to when the camera sees all again

    void Apply(RenderTexture& source, RenderTexture& destination) override;
    void OnStart() override;
    void OnDisable() override;
    void OnDestroy() override;

private:
    void TakeStill(RenderTexture& source);
    void Show();
    Routine EndLater();

    static uint32_t BlurLayers();
    static uint32_t DistinctLayers();

    Owned<Material> blurMat;
    Ref<RenderTexture> _renderTexture;
    Ref<Camera> _mainCamera;
    Ref<TextureWidget> uiTexture;
    Ref<Sprite> _maskIcon;
    bool _stopDraw = false; // the still has been taken
};

} // namespace client
