/*
 * Takes one picture from a camera, blurs it in two steps and gives it to a window to show behind
 * others. startDraw narrows what the camera sees, opens the window and enables the pass; Apply
 * then runs with each picture until the window's widgets can be had. Show freezes that still, and
 * shortly after the pass disables itself. The camera is let go in OnDisable, whichever way the
 * pass ends.
 */
#include "client/presentation/screen/CameraBlur.h"

#include "client/core/XEventManager.h"
#include "client/resources/MaterialAssetMannger.h"
#include "client/script/LuaCalls.h"
#include "client/toolbox/GlobalData.h"
#include "ui/EUIPanel.h"

namespace client {

namespace {

constexpr int size = 1024;

// One bit for each layer: 0 and 3 give 1 | 8 = 9.
uint32_t Bits(std::initializer_list<int> layers) {
    uint32_t bits = 0;
    for (int layer : layers)
        bits |= 1u << layer;
    return bits;
}

} // namespace

uint32_t CameraBlur::BlurLayers() {
    return Bits({Global3dDefine::Layer_Default, Global3dDefine::Layer_Decal});
}

uint32_t CameraBlur::DistinctLayers() {
    return ~Bits({Global3dDefine::Layer_UI, Global3dDefine::Layer_UI_2D, Global3dDefine::Layer_ModelRTT,
                  Global3dDefine::Layer_NpcModelRTT, Global3dDefine::Layer_SceneMovie});
}

void CameraBlur::startDraw(Camera* mainCamera) {
    clean();
    SetEnabled(false); // ends the still before, perhaps of another camera
    // Only now, because OnDisable empties this reference; set earlier, the new camera would be
    // lost at once.
    _mainCamera = mainCamera;
    if (mainCamera)
        mainCamera->layers = BlurLayers();
    SendEvent(EEvent::UI_Show, EUIPanel::eBlurBgUI);
    _stopDraw = false;
    SetEnabled(true);
}

void CameraBlur::endDraw() {
    clean();
    SetEnabled(false);
    SendEvent(EEvent::UI_Hide, EUIPanel::eBlurBgUI);
}

void CameraBlur::clean() {
    if (uiTexture) {
        uiTexture->SetTexture(nullptr);
        uiTexture->SetEnabled(false);
    }
    if (_maskIcon)
        _maskIcon->SetEnabled(false);
}

void CameraBlur::OnStart() {
    const Material* asset = MaterialAssetMannger::GetMaterialAsset(MaterialAssetMannger::Camera_Blur_Effect);
    if (!blurShader && asset)
        blurShader = asset->GetShader();
    // Without a shader there is no material, and TakeStill copies the picture unblurred.
    if (blurShader)
        blurMat = Material::Make(blurShader.Get());
    _renderTexture = RenderTexture::Take(size, size, "BlurTexture");
    // Added without startDraw, the pass waits disabled until a camera is given.
    if (!_mainCamera)
        SetEnabled(false);
}

void CameraBlur::OnDisable() {
    // Else a waiting EndLater of the last still could end the next one too early.
    StopAllRoutines();
    if (Camera* camera = std::exchange(_mainCamera, nullptr).Get()) {
        camera->target = nullptr;
        // A fixed set of layers, not the one that the camera had before startDraw.
        camera->layers = DistinctLayers();
    }
}

void CameraBlur::OnDestroy() {
    if (_renderTexture)
        _renderTexture->GiveBack();
}

void CameraBlur::Apply(RenderTexture& source, RenderTexture&) {
    // Once a still is shown, the pictures that come during the delay must not draw over it.
    if (_stopDraw || !_renderTexture)
        return;
    TakeStill(source);
    if (getTexture() && getMask() && _mainCamera)
        Show();
}

// First in small steps, so that the large ones leave no stripes.
void CameraBlur::TakeStill(RenderTexture& source) {
    if (!blurMat)
        return DrawImage(source, *_renderTexture);
    RenderTexture* rough = RenderTexture::Take(size, size);
    // With 1024 pixels the first step samples about 0.9 pixels apart (0.3 * 0.003) and the second
    // about 3. The texture between them is needed because a step can't read the one it draws into.
    Vector4 offsets(onePixelWidth, onePixelHeight, 0, 0);
    blurMat->SetVector("offsets", offsets * 0.3f);
    DrawImage(source, *rough, blurMat.get());
    blurMat->SetVector("offsets", offsets);
    DrawImage(*rough, *_renderTexture, blurMat.get());
    rough->GiveBack();
}

TextureWidget* CameraBlur::getTexture() {
    // Asked again at each picture while there is none, then kept.
    if (!uiTexture)
        uiTexture = lua::BlurBgUI::getUITexture();
    return uiTexture.Get();
}

Sprite* CameraBlur::getMask() {
    if (!_maskIcon)
        _maskIcon = lua::BlurBgUI::getMask();
    return _maskIcon.Get();
}

// Relies on Apply having found both widgets and the camera.
void CameraBlur::Show() {
    _stopDraw = true;
    uiTexture->SetTexture(_renderTexture.Get());
    uiTexture->SetEnabled(true);
    _maskIcon->SetEnabled(true);
    StartRoutine(EndLater());
}

Routine CameraBlur::EndLater() {
    co_await Seconds(delayTime);
    // Frees only the camera. The window keeps showing the still until clean, so the texture is
    // held until OnDestroy.
    SetEnabled(false);
}

DESCRIBE(CameraBlur) {
    METHOD(startDraw);
    METHOD(endDraw);
    METHOD(clean);
    METHOD(getTexture);
    METHOD(getMask);
    FIELD(blurShader);
    FIELD(onePixelWidth);
    FIELD(onePixelHeight);
    FIELD(delayTime);
}

} // namespace client
