// The windows of the boot, which need nothing but the program itself: the loading view, a wait tip, and message boxes
// with one or two buttons.
#pragma once

#include <string>
#include <string_view>

#include "client/boot/TLoadingUI.h"
#include "client/boot/TMessageBox.h"
#include "client/boot/TWaitTip.h"
#include "client/core/Singleton.h"

namespace client {

// A window that doesn't exist, before Init and after Hide, is only told in the log.
class TinyUIManager : public Singleton<TinyUIManager> {
public:
    using ButtonCallback = TMessageBox::ButtonCallback;

    // Below "Center" of the boot object's "WeUIRoot", hidden at first.
    void Init();
    // All windows are there; the update waits for it.
    bool Startup() const { return m_startup; }
    // Until Hide.
    bool Working() const { return m_working; }

    // The first call sets the view up, with or without its bar; later ones show or hide it.
    void ShowLoadingUI(bool enableProgress);
    void EnableProgress(bool enable);
    // Without a text, the progress itself is written. Any progress above 0 shows the bar.
    void SetLoadingProgress(float progress, const std::string& tips = {});
    // The bar and its text; the background stays.
    void HideUpdateLoadProcess();
    // After the scale of the camera has changed.
    void AdaptiveUI();
    const TLoadingUI* LoadingUI() const { return m_loading.Get(); }

    // With an interval above 0 it hides by itself and then calls back.
    void ShowWaitTip(float interval = 0, Callback<void()> callback = {});
    void HideWaitTip();

    // Buttons close the box before they call back. A box that is shown again has only its new callbacks.
    void ShowMessageBox(ButtonCallback onConfirm, ButtonCallback onCancel, const std::string& text,
                        const std::string& confirmText = {}, const std::string& cancelText = {});
    void ShowMessageBoxNoCancel(ButtonCallback onConfirm, ButtonCallback onCancel, const std::string& text);
    void HideMessageBox();
    // What the box without a choice says, empty when it is hidden: failures of the boot end there.
    std::string NoticeText() const {
        return m_messageBoxNoCancel && m_messageBoxNoCancel->Owner().IsActive()
                   ? m_messageBoxNoCancel->LabelContent->Text()
                   : "";
    }
    bool IsMessageBoxShown() const { return m_messageBox && m_messageBox->Owner().IsActive(); }

    // Removes all of it, when the game's own windows have taken over.
    void Hide();

private:
    friend Singleton;
    TinyUIManager() = default;

    bool m_startup = false;
    bool m_working = false;
    Ref<TLoadingUI> m_loading;
    Ref<TWaitTip> m_waitTip;
    Ref<TMessageBox> m_messageBox;
    Ref<TMessageBox> m_messageBoxNoCancel;
};

} // namespace client
