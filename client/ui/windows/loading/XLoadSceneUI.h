// Covers the screen while a scene loads. Its bar eases towards what the scene loader reports, and the loader waits
// until it is full.
#pragma once

#include "client/ui/XUICtrlTemplate.h"
#include "engine/objects/Routine.h"
#include "engine/widgets/ProgressBar.h"
#include "engine/widgets/text/Label.h"
#include "engine/widgets/TextureWidget.h"

namespace client {

class XLoadSceneUI : public XUIBaseLogic {
    DESCRIBED(XLoadSceneUI, XUIBaseLogic)

public:
    Ref<Label> LabelProgress;
    Ref<ProgressBar> SliderLoadProgress;
    Ref<Label> loadingTipsLabel;

    bool Init() override;
    void Show() override;
    void Hide() override;

    // From 0 to 1, as the scene loader reports it.
    void SetProgress(float progress);
    void SetDiscription(const std::string& text) {} // the window has no place for it
    void SetLoadingTips();

    void OnFrame() override { UpdateProgress(); }
    void OnDisable() override;

private:
    void UpdateProgress();
    void ShowProgress(float progress);
    void ShowBar(bool isShown);
    void ShowLabel(bool isShown);
    Routine SetLoadBgTex();
    Routine SetLoadBgLogo();

    Ref<TextureWidget> _bgTex;
    Ref<TextureWidget> _texLogo;
    Ref<TextureWidget> _blackBG;
    Owned<Texture> m_background;
    Owned<Texture> m_logo;

    // Shares, and the game's time in seconds.
    float m_targetProgress = 0;
    float m_currentProgress = 0;
    float m_easedProgress = 0; // shown when it last eased towards a target below 1
    double m_targetTime = 0;   // of the last report
    double m_easedTime = 0;
    bool m_enableProgress = false; // since the first report
};

class XUTLoadScene : public Controller<XLoadSceneUI> {
    DESCRIBED(XUTLoadScene, XUICtrlTemplate)

public:
    XUTLoadScene();

    // Without fading in: the place behind it is gone already, so that the player would see the dark.
    void SetPos(const Vector3& position) override;

protected:
    // The last reports of one load must not fill the bar of the next.
    bool HoldsEvents() const override { return IsLogicShow; }

private:
    void OnDiscription(std::string text);
    void OnLoadProgress(float progress);
};

} // namespace client
