// The boot object of the boot scene: prepares the screen, has the update run, and attaches the game to itself. It lives
// for the whole run. What it does for screens of other shapes stands in ScreenAdaptation.cpp.
#pragma once

#include <string>

#include "client/boot/StartUpdate.h"
#include "client/core/Singleton.h"
#include "engine/graphics/Camera.h"
#include "engine/widgets/TextureWidget.h"
#include "engine/widgets/UIRoot.h"

namespace client {

class GameEntry : public USingleton<GameEntry> {
    DESCRIBED(GameEntry, Component)

public:
    // --- Settings of the scene ---
    bool CheckNetReachable = true; // the update and the game's start wait for the network
    bool HotUpdate = true;
    bool DeletePrefs = false;             // forgets all stored preferences at the start
    int CheckSum = 0;                     // the key that the packer scrambles scripts with; never logged
    int HandshakeKey = 0;                 // goes into every connection's key; the game server has the same
    std::string LoginPassword, LoginSalt; // LoginSecrets.h; empty once the game runs
    int FrameRate = 30;                   // until the game chooses its own
    int AdaptiveType = 0;                 // 0: a black camera stands behind full-screen windows
    std::string GameName = "Ostrevin";
    std::string GameVersion = "1.0.12.231";
    std::string CurrAssetVersion = "0.0.0.0"; // set by the update

    Ref<Camera> UICamera;
    Ref<SceneObject> WeUIRoot;
    Ref<Camera> BlackCamera;
    static inline Ref<UIRoot> _UIRoot;

    // The address of the folder with the files that came with the program, for web requests.
    static std::string StreamingAssets();

    void GameStart();
    void OnUpdateStateCallback(EUpdateStatus state, int errorCode, std::string errorTips);
    // For the buttons of boot boxes.
    void OnExit(SceneObject*);
    void OnInstall(SceneObject*);

    // --- The screen, in design pixels: the design is 1280 × 720 ---
    static constexpr int DesignWidth = 1280;
    static constexpr int DesignHeight = 720;
    static inline const Vector2 StandardSize{DesignWidth, DesignHeight};
    // Pixels that screens of 1080 lines and less than 1920 columns are set to.
    static constexpr int CustomWidth = 1280;
    static constexpr int CustomHeight = 720;
    static bool NeedsCustomResolution();
    // Design pixels that a screen of that shape is high.
    static int ManualHeightFor(float aspect);
    // How much larger than on the design windows are here, so that they fill the screen as they do there.
    static float WindowScale();

    static float CameraScale() { return _cameraScale; }
    static void SetCameraScale(float scale);

    // Once, in this order.
    void AdaptiveManualHeight();
    void AdaptiveUICamera(bool createBlackCamera);
    void CalculateScreenWidthHeight();

    void AdaptiveBlackScreenCamera(bool fullScreen, int depth);
    static void AdaptiveFullScreenUI(Widget* fullScreenSprite);
    // Grows until it covers the screen, in the shape of the design.
    static void AdaptiveBackgroundUI(Widget* backgroundSprite);
    // Wider screens: the object and its distance to the side grow with them.
    static void AdaptiveUI(SceneObject* obj);
    // Shows the texture, or without one what is there. Type 0 gives it its own size, 1 also the width of the screen, 2
    // the width of the screen and the height that belongs to it.
    static void AdaptiveUITexture(TextureWidget* uiTex, Texture* tex, int adaptiveType);

    void OnCreate() override;
    void OnStart() override;
    void OnFrame() override;
    void OnQuit() override;

private:
    void FindUI();
    void AdaptScreen();
    void InitAndroidSdk();
    Routine ReadMyName();
    void OfferInstall();
    void FinishUpdate();
    bool IsUpdating() const { return HotUpdate && _updateState != EUpdateStatus::eUpdateFinish; }

    EUpdateStatus _updateState = EUpdateStatus::eUpdateReady;

    static inline float _cameraScale = 1;
    static inline int _realScreenWidth = 0;
    static inline int _realScreenHeight = 0;
};

class ResolutionUtil {
public:
    // A camera that shows nothing but black; disabled at first.
    static Camera* CreateBlackCamera(int depth, bool dontDestroy);
};

} // namespace client
