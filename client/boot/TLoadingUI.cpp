#include "client/boot/TLoadingUI.h"

#include <memory>
#include <optional>
#include <vector>

#include "client/boot/GameEntry.h"
#include "client/boot/StartUpdate.h"
#include "client/boot/StringTable.h"
#include "client/core/Helper.h"
#include "engine/graphics/textures/TextureData.h"
#include "engine/objects/WorkerAnswer.h"
#include "engine/web/WebRequest.h"

namespace client {

namespace {

constexpr const char* backgroundFile = "gameLoading.png";

template <class T>
T* FindPart(const SceneObject& view, std::string_view path) {
    SceneObject* part = view.Find(path);
    return part ? part->GetComponentBelow<T>(true) : nullptr;
}

} // namespace

void TLoadingUI::Init(bool enableProgress) {
    m_initialized = true;
    Owner().SetActive(true);
    SliderLoadProgress = FindPart<ProgressBar>(Owner(), "LoadPanel/progressbar");
    LabelProgress = FindPart<Label>(Owner(), "LoadPanel/progress");
    _texBG = FindPart<TextureWidget>(Owner(), "Loadbg/loadscenebg");
    StartRoutine(LoadBackground());
    ShowBar(enableProgress);
}

Routine TLoadingUI::LoadBackground() {
    constexpr int fitWidth = 2;
    WebRequest request({.address = "file:" + IStartUpdate::Instance().GetLocalAssetPath(backgroundFile)});
    co_await request;
    if (!request.Error().empty()) {
        Helper::Log("gameLoading.png load failed ! " + request.Error());
        GameEntry::AdaptiveUITexture(_texBG.Get(), nullptr, fitWidth);
    } else {
        // Decoding takes longer than a frame has.
        auto decoding = AskWorker([bytes = request.Bytes()] { return TextureData::FromPng(bytes, backgroundFile); });
        std::optional<TextureData> picture = co_await decoding;
        if (picture) {
            m_background = picture->MakeTexture(backgroundFile);
            GameEntry::AdaptiveUITexture(_texBG.Get(), m_background.get(), fitWidth);
        }
    }
    m_hasBackground = true;
}

void TLoadingUI::SetProgress(float progress, const std::string& tips) {
    progress = progress > 0 ? progress : 0;
    if (progress > 0 && !m_enableProgress)
        EnableProgress(true);
    if (LabelProgress)
        LabelProgress->SetText(tips.empty() ? StringTable::STR_47.Get() + FormatText("{0:F1}%", progress * 100) : tips);
    if (SliderLoadProgress)
        SliderLoadProgress->SetValue(progress);
}

void TLoadingUI::Show() {
    Owner().SetActive(true);
}

void TLoadingUI::Hide() {
    Owner().SetActive(false);
    ShowLabel(false);
}

void TLoadingUI::EnableProgress(bool enable) {
    m_enableProgress = enable;
    ShowBar(enable);
}

void TLoadingUI::SetLoadPanelHide() {
    ShowBar(false);
    ShowLabel(false);
}

void TLoadingUI::AdaptiveUI() {
    if (_texBG)
        Helper::Log("-----LoadingUI AdaptiveFullScreenUI");
}

void TLoadingUI::ShowBar(bool shown) {
    if (SliderLoadProgress)
        SliderLoadProgress->Owner().SetActive(shown);
}

void TLoadingUI::ShowLabel(bool shown) {
    if (LabelProgress)
        LabelProgress->Owner().SetActive(shown);
}

DESCRIBE(TLoadingUI) {
    FIELD(SliderLoadProgress);
    FIELD(LabelProgress);
}

} // namespace client
