// How the design of 1280 × 720 meets screens of other shapes: narrower ones show more of its height, wider ones make it
// a little smaller.
#include <algorithm>
#include <cmath>

#include "client/boot/GameEntry.h"
#include "client/boot/TinyUIManager.h"
#include "client/core/Helper.h"
#include "engine/graphics/Display.h"
#include "engine/widgets/ScreenAnchor.h"

namespace client {

namespace {

constexpr float designAspect = static_cast<float>(GameEntry::DesignWidth) / GameEntry::DesignHeight;
// Only screens that are wider than this make the design smaller; 16:9 itself must not.
constexpr float wideAspect = 1.78f;

// Halves go to the even number.
int Nearest(float value) {
    return static_cast<int>(std::nearbyint(value));
}

float ScreenAspect() {
    return static_cast<float>(Display::Width()) / static_cast<float>(Display::Height());
}

// Design pixels to a pixel of the screen.
float PixelScale() {
    return GameEntry::_UIRoot
               ? static_cast<float>(GameEntry::_UIRoot->ActiveHeight()) / static_cast<float>(Display::Height())
               : 1;
}

} // namespace

bool GameEntry::NeedsCustomResolution() {
    return Display::Height() == 1080 && Display::Width() <= 1919;
}

void GameEntry::SetCameraScale(float scale) {
    _cameraScale = scale;
    if (scale != 1)
        TinyUIManager::Instance().AdaptiveUI();
}

int GameEntry::ManualHeightFor(float aspect) {
    if (aspect < designAspect)
        return Nearest(DesignWidth / aspect);
    return aspect > wideAspect ? static_cast<int>(aspect / wideAspect * DesignHeight) : DesignHeight;
}

float GameEntry::WindowScale() {
    if (!_UIRoot)
        return 1;
    return std::max(1.0f, std::min(_UIRoot->ActiveWidth() / DesignWidth,
                                   static_cast<float>(_UIRoot->ActiveHeight()) / DesignHeight));
}

void GameEntry::AdaptiveManualHeight() {
    if (!_UIRoot)
        return;
    _UIRoot->SetManualHeight(ManualHeightFor(ScreenAspect()));
    Helper::LogFormat("-----UIRoot manualHeight:{0}", _UIRoot->ManualHeight());
}

void GameEntry::AdaptiveUICamera(bool createBlackCamera) {
    if (!UICamera)
        return;
    if (createBlackCamera) {
        Helper::Log("-----create black screen camera");
        BlackCamera = ResolutionUtil::CreateBlackCamera(-10, true);
    }
    Helper::LogFormat("-----UI camera orthographic size:{0}", UICamera->halfHeight);
}

void GameEntry::CalculateScreenWidthHeight() {
    _realScreenWidth = static_cast<int>(std::ceil(PixelScale() * static_cast<float>(Display::Width())));
    _realScreenHeight = static_cast<int>(std::ceil(PixelScale() * static_cast<float>(Display::Height())));
    Helper::LogFormat("-----real screen adaptive width:{0},height:{1}", _realScreenWidth, _realScreenHeight);
}

void GameEntry::AdaptiveBlackScreenCamera(bool fullScreen, int depth) {
    if (!BlackCamera || BlackCamera->IsEnabled() == fullScreen)
        return;
    BlackCamera->SetEnabled(fullScreen);
    if (fullScreen)
        BlackCamera->depth = static_cast<float>(depth);
}

void GameEntry::AdaptiveFullScreenUI(Widget* fullScreenSprite) {
    if (fullScreenSprite)
        fullScreenSprite->SetSize(Nearest(static_cast<float>(_realScreenWidth) * _cameraScale),
                                  Nearest(static_cast<float>(_realScreenHeight) * _cameraScale));
}

void GameEntry::AdaptiveBackgroundUI(Widget* backgroundSprite) {
    if (!backgroundSprite ||
        (backgroundSprite->Width() >= _realScreenWidth && backgroundSprite->Height() >= _realScreenHeight))
        return;
    float scale = std::max(static_cast<float>(_realScreenWidth) / DesignWidth,
                           static_cast<float>(_realScreenHeight) / DesignHeight);
    backgroundSprite->SetSize(Nearest(DesignWidth * scale), Nearest(DesignHeight * scale));
}

void GameEntry::AdaptiveUI(SceneObject* obj) {
    if (!obj || ScreenAspect() <= designAspect)
        return;
    float scale = static_cast<float>(_realScreenWidth) * _cameraScale / DesignWidth;
    obj->SetLocalScale({obj->LocalScale().x * scale, obj->LocalScale().y * scale, 1});
    if (auto* anchor = obj->GetComponentBelow<ScreenAnchor>(true))
        anchor->SetShareOffset(anchor->ShareOffset() * scale);
}

void GameEntry::AdaptiveUITexture(TextureWidget* uiTex, Texture* tex, int adaptiveType) {
    if (!uiTex)
        return;
    if (!tex)
        tex = uiTex->GetTexture();
    if (!tex)
        return;
    uiTex->SetTexture(tex);
    if (adaptiveType < 0 || adaptiveType > 2)
        return;
    uiTex->TakeOwnSize();
    if (adaptiveType == 0)
        return;
    int width = Nearest(PixelScale() * static_cast<float>(Display::Width()));
    uiTex->SetWidth(width);
    if (adaptiveType == 2)
        uiTex->SetHeight(static_cast<int>(std::ceil(static_cast<float>(width) / static_cast<float>(tex->Width()) *
                                                    static_cast<float>(tex->Height()))));
}

Camera* ResolutionUtil::CreateBlackCamera(int depth, bool dontDestroy) {
    SceneObject* object = SceneObject::Make("BlackCamera");
    auto* camera = object->AddComponent<Camera>();
    camera->SetEnabled(false);
    camera->background = {0, 0, 0, 1};
    camera->layers = 0;
    camera->depth = static_cast<float>(depth);
    if (dontDestroy)
        object->SurviveSceneLoads();
    return camera;
}

} // namespace client
