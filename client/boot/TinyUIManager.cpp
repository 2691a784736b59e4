#include "client/boot/TinyUIManager.h"

#include <cctype>

#include "client/boot/GameEntry.h"
#include "client/core/Helper.h"
#include "engine/bundles/Bundle.h"

namespace client {

namespace {

// They lie in the bundle that is packed into the program.
constexpr std::string_view loadingTemplate = "S_LoadScene";
constexpr std::string_view waitTipTemplate = "S_ReadTip";
constexpr std::string_view messageBoxTemplate = "S_MessageBox";
constexpr std::string_view messageBoxNoCancelTemplate = "S_MessageBoxWithNoCancle";

// A hidden copy of a template with its view on it; none, with an error line, when there is no such template.
template <class View>
View* MakeView(std::string_view templateName, std::string_view name, SceneObject* parent) {
    auto* source = Bundle::FindObject<SceneObject>(templateName);
    if (!source) {
        Helper::LogErrorFormat("load {0} failure.", name);
        return nullptr;
    }
    SceneObject* copy = Copy(*source, parent);
    copy->SetLocalPosition(source->LocalPosition());
    copy->SetLocalRotation(source->LocalRotation());
    copy->SetLayerOfAll(parent->Layer());
    copy->SetActive(false);
    return copy->AddComponent<View>();
}

// False, with an error line that names the operation, when its view is missing.
template <class View>
bool Exists(const Ref<View>& view, std::string_view operation) {
    if (!view)
        Helper::LogErrorFormat("{0} failure.", operation);
    return static_cast<bool>(view);
}

} // namespace

void TinyUIManager::Init() {
    Helper::Log("-----startup tiny UI...");
    SceneObject* parent = GameEntry::Instance().WeUIRoot->Find("Center");
    m_startup = m_working = false;
    if (!parent)
        return Helper::LogError("WeUIRoot has no Center for the windows of the boot");
    m_startup =
        (m_loading = MakeView<TLoadingUI>(loadingTemplate, "LoadingPrefab", parent)) &&
        (m_waitTip = MakeView<TWaitTip>(waitTipTemplate, "WaitTipPrefab", parent)) &&
        (m_messageBox = MakeView<TMessageBox>(messageBoxTemplate, "MessageBoxPrefab", parent)) &&
        (m_messageBoxNoCancel = MakeView<TMessageBox>(messageBoxNoCancelTemplate, "MessageboxNoCancel", parent));
    m_working = m_startup;
}

void TinyUIManager::ShowLoadingUI(bool enableProgress) {
    if (!Exists(m_loading, "ShowLoadingUI"))
        return;
    if (!m_loading->IsInitialized())
        m_loading->Init(enableProgress);
    else if (enableProgress)
        m_loading->Show();
    else
        m_loading->Hide();
}

void TinyUIManager::EnableProgress(bool enable) {
    if (Exists(m_loading, "EnableProgress"))
        m_loading->EnableProgress(enable);
}

void TinyUIManager::SetLoadingProgress(float progress, const std::string& tips) {
    if (Exists(m_loading, "SetLoadingProgress"))
        m_loading->SetProgress(progress, tips);
}

void TinyUIManager::HideUpdateLoadProcess() {
    if (m_loading)
        m_loading->SetLoadPanelHide();
}

void TinyUIManager::AdaptiveUI() {
    if (m_loading)
        m_loading->AdaptiveUI();
}

void TinyUIManager::ShowWaitTip(float interval, Callback<void()> callback) {
    if (Exists(m_waitTip, "ShowWaitTip"))
        m_waitTip->Show(interval, std::move(callback));
}

void TinyUIManager::HideWaitTip() {
    if (Exists(m_waitTip, "HideWaitTip"))
        m_waitTip->Hide();
}

void TinyUIManager::ShowMessageBox(ButtonCallback onConfirm, ButtonCallback onCancel, const std::string& text,
                                   const std::string& confirmText, const std::string& cancelText) {
    if (Exists(m_messageBox, "ShowMessageBox"))
        m_messageBox->MessageBox(std::move(onConfirm), std::move(onCancel), text, confirmText, cancelText);
}

void TinyUIManager::ShowMessageBoxNoCancel(ButtonCallback onConfirm, ButtonCallback onCancel, const std::string& text) {
    if (Exists(m_messageBoxNoCancel, "ShowMessageBoxNoCancel"))
        m_messageBoxNoCancel->MessageBox(std::move(onConfirm), std::move(onCancel), text);
}

void TinyUIManager::HideMessageBox() {
    for (const Ref<TMessageBox>& box : {m_messageBox, m_messageBoxNoCancel}) {
        if (box)
            box->Owner().SetActive(false);
    }
}

void TinyUIManager::Hide() {
    if (!m_working)
        return;
    for (const Ref<Component>& view : {Ref<Component>(m_loading), Ref<Component>(m_waitTip),
                                       Ref<Component>(m_messageBox), Ref<Component>(m_messageBoxNoCancel)}) {
        if (view)
            view->Owner().Destroy();
    }
    // From now on a call finds no window, though the objects stand until the end of the frame.
    m_loading = nullptr;
    m_waitTip = nullptr;
    m_messageBox = m_messageBoxNoCancel = nullptr;
    m_working = false;
}

} // namespace client
