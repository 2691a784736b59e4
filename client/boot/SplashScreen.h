// The logo of the first scene: it appears, loads the next scene behind itself, and goes when that one is ready.
// Before that, it halves the textures of weak phones.
#pragma once

#include <string>

#include "client/core/Prelude.h"
#include "engine/graphics/Camera.h"
#include "engine/graphics/textures/ScreenPicture.h"

namespace client {

class SplashScreen : public Component {
    DESCRIBED(SplashScreen, Component)

public:
    enum SplashType { LoadNextLevelThenFadeOut, FadeOutThenLoadNextLevel };
    enum LogoPositioning {
        Centered, // in its own size
        Stretched // over the whole screen
    };
    enum FadeStatus { Paused, FadeIn, FadeWaiting, FadeOut };

    std::string LevelToLoad = "InitScene";
    Ref<Texture> splashLogo;
    int GuiDepth = 0;
    float FadeSpeed = 0.3f; // a second; it also tells how long the logo stands before the next scene is loaded
    float WaitTime = 0.5f;
    bool WaitForInput = false;
    bool StartAutomatically = true;
    int splashType = LoadNextLevelThenFadeOut;
    int logoPositioning = Centered;
    bool isNeedFadeOut = false; // else the logo is always opaque

    void StartSplash() { status = FadeIn; }

    void OnCreate() override;
    void OnStart() override;
    void OnFrame() override;
    void OnSceneLoaded() override;

private:
    void PlaceLogo();
    void Fade();
    void Show();
    void LoadNextLevel();
    void Remove();
    bool HasNextLevel() const;

    float alpha = 0;
    FadeStatus status = Paused;
    double timeFadingInFinished = 0;
    bool hasAskedForLevel = false;
    bool loadingNextLevel = false; // the next scene has been loaded
    Ref<Camera> oldCam;
    Ref<ScreenPicture> m_picture;
};

} // namespace client
