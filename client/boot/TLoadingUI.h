// The loading view: a background over the whole screen, a bar and a text below it.
#pragma once

#include <string>

#include "client/core/Prelude.h"
#include "engine/objects/Routine.h"
#include "engine/widgets/ProgressBar.h"
#include "engine/widgets/text/Label.h"
#include "engine/widgets/TextureWidget.h"

namespace client {

class TLoadingUI : public Component {
    DESCRIBED(TLoadingUI, Component)

public:
    Ref<ProgressBar> SliderLoadProgress;
    Ref<Label> LabelProgress;

    void Init(bool enableProgress);
    bool IsInitialized() const { return m_initialized; }
    // Whether the background has taken its final picture.
    bool HasBackground() const { return m_hasBackground; }

    void SetProgress(float progress, const std::string& tips);
    void Show();
    // The text stays hidden also when the view is shown again.
    void Hide();
    void EnableProgress(bool enable);
    void SetLoadPanelHide();
    void AdaptiveUI();

private:
    void ShowBar(bool shown);
    void ShowLabel(bool shown);
    Routine LoadBackground();

    Ref<TextureWidget> _texBG;
    Owned<Texture> m_background;
    bool m_enableProgress = false;
    bool m_initialized = false;
    bool m_hasBackground = false;
};

} // namespace client
