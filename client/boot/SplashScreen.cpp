#include "client/boot/SplashScreen.h"

#include <algorithm>

#include "client/boot/GameEntry.h"
#include "client/toolbox/MobileUtil.h"
#include "engine/bundles/SceneLoader.h"
#include "engine/graphics/Display.h"
#include "engine/graphics/Quality.h"
#include "engine/input/Input.h"
#include "engine/objects/Frame.h"
#include "engine/phone/Device.h"

namespace client {

void SplashScreen::OnCreate() {
    constexpr int weakProcessors = 2;
    if (TheDevice().processors <= weakProcessors) {
        Quality::SetLevel(0);
        Quality::SetHalvesTextures(true);
    }
    if (GameEntry::NeedsCustomResolution()) {
        Display::SetFullScreen(false);
        Display::SetSize(GameEntry::CustomWidth, GameEntry::CustomHeight);
    }
}

void SplashScreen::OnStart() {
    status = StartAutomatically ? FadeIn : Paused;
    oldCam = GetComponent<Camera>();
    if (splashType == LoadNextLevelThenFadeOut)
        Owner().SurviveSceneLoads();
    if (!HasNextLevel())
        LogWarning("Invalid levelToLoad value.");
    PlaceLogo();
}

void SplashScreen::PlaceLogo() {
    if (!splashLogo)
        return;
    m_picture = Owner().AddComponent<ScreenPicture>();
    m_picture->texture = splashLogo;
    m_picture->overEverything = true;
    m_picture->sortingOrder = GuiDepth;
    Vector2 screen(Display::Width(), Display::Height());
    Vector2 size(splashLogo->Width(), splashLogo->Height());
    m_picture->size = logoPositioning == Stretched ? screen : size;
    m_picture->position = (screen - m_picture->size) * 0.5f;
}

void SplashScreen::OnFrame() {
    Fade();
    if (splashLogo)
        Show();
}

void SplashScreen::Fade() {
    float change = FadeSpeed * static_cast<float>(Frame::Delta());
    if (status == FadeIn)
        alpha += change;
    else if (status == FadeOut)
        alpha -= change;
    else if (status == FadeWaiting && (WaitForInput ? !Input::Keystrokes().empty() || Input::IsHeld()
                                                    : Frame::Time() >= timeFadingInFinished + WaitTime))
        status = FadeOut;
}

void SplashScreen::Show() {
    bool fades = isNeedFadeOut && !loadingNextLevel;
    m_picture->color.a = fades ? std::clamp(alpha, 0.0f, 1.0f) : 1;
    if (MobileUtil::SceneSate == ESceneState::eSceneLoaded) {
        Remove();
    } else if (alpha > 1) {
        if (loadingNextLevel)
            status = FadeWaiting;
        timeFadingInFinished = Frame::Time();
        alpha = 1;
        if (splashType == LoadNextLevelThenFadeOut)
            LoadNextLevel();
    } else if (alpha < 0.05f) {
        if (loadingNextLevel)
            Remove();
        else if (splashType == FadeOutThenLoadNextLevel)
            LoadNextLevel();
    }
}

bool SplashScreen::HasNextLevel() const {
    return !LevelToLoad.empty() && Bundle::FindObject<SceneAsset>(LevelToLoad);
}

void SplashScreen::LoadNextLevel() {
    if (hasAskedForLevel || !HasNextLevel())
        return;
    hasAskedForLevel = true;
    SceneLoader::Load(LevelToLoad);
}

void SplashScreen::OnSceneLoaded() {
    // It also hears of its own scene.
    if (!hasAskedForLevel)
        return;
    loadingNextLevel = true;
    Owner().SetTag("");
    FadeSpeed = 0.1f;
}

void SplashScreen::Remove() {
    if (oldCam)
        oldCam->depth = -1000;
    if (splashLogo)
        DestroyNow(*splashLogo);
    Owner().Destroy();
}

DESCRIBE(SplashScreen) {
    FIELD(LevelToLoad);
    FIELD(splashLogo);
    FIELD(GuiDepth);
    FIELD(FadeSpeed);
    FIELD(WaitTime);
    FIELD(WaitForInput);
    FIELD(StartAutomatically);
    FIELD(splashType);
    FIELD(logoPositioning);
    FIELD(isNeedFadeOut);
    METHOD(StartSplash);
}

} // namespace client
