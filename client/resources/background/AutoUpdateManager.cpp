#include "client/resources/background/AutoUpdateManager.h"

#include "client/core/Helper.h"
#include "client/resources/http/HttpClient.h"
#include "client/resources/update/FileHashManager.h"
#include "client/resources/update/UpdateManager.h"
#include "client/toolbox/MobileUtil.h"
#include "engine/files/Files.h"

namespace client {

namespace {

constexpr int MAX_ErrorTIMES = 3;

} // namespace

// Into a file beside the real one, which it replaces when it is right.
class AutoUpdateManager::Download : public HttpClientFileStream {
public:
    explicit Download(AssetItem item)
        : HttpClientFileStream(MobileUtil::DataPath() + item.AssetName + ".part"), m_item(std::move(item)) {}

    void OnClose() override {
        bool isRight = IsWhole() && MobileUtil::GenFileMD5(FileName()) == m_item.AssetMd5;
        if (isRight)
            isRight = engine::Files::Move(FileName(), MobileUtil::DataPath() + m_item.AssetName);
        else if (IsWhole())
            engine::Files::Delete(FileName()); // what is there in part is gone on with
        SP().OnDownloaded(m_item, isRight);
    }

private:
    AssetItem m_item;
};

void AutoUpdateManager::Init() {
    if (!AutoUpdate)
        return;
    FileHashManager::Digests here = FileHashManager::ReadAllLine();
    UpdateFiles.clear();
    for (const auto& [name, item] : AllFiles) {
        auto digest = here.find(name);
        if (digest == here.end() || digest->second != item.AssetMd5)
            UpdateFiles[name] = item;
    }
    Helper::LogFormat("auto update CalcUpdateFiles ={0}", UpdateFiles.size());
}

void AutoUpdateManager::Breathe() {
    if (!AutoUpdate || !m_current.empty() || UpdateFiles.empty())
        return;
    auto next = m_asked.empty() ? UpdateFiles.begin() : UpdateFiles.find(m_asked.begin()->first);
    m_current = next->first;
    auto download = std::make_shared<Download>(next->second);
    HttpClient::Fetch(UpdateManager::Instance()->GetServerAssetPath(m_current), download, download->Process(), 8);
}

void AutoUpdateManager::OnDownloaded(const AssetItem& item, bool isRight) {
    m_current.clear();
    if (isRight) {
        Helper::LogFormat("auto update succed:{0}", item.AssetName);
        FileHashManager::WriteLine(item.AssetName, item.AssetMd5);
    } else {
        Helper::LogErrorFormat("auto update error:{0}", item.AssetName);
        if (++m_errorTimes < MAX_ErrorTIMES)
            return; // again in the next frame
    }
    m_errorTimes = 0;
    Waiting waiting;
    if (auto asked = m_asked.find(item.AssetName); asked != m_asked.end())
        waiting = std::move(asked->second);
    UpdateStateManager::RemoveAutoUpdate(item.AssetName);
    if (UpdateFiles.empty())
        FileHashManager::ReMoveRepeated();
    for (const auto& callback : waiting)
        callback(isRight);
}

void UpdateStateManager::AddUpdateState(const AssetItem& key, std::function<void(bool)> callback) {
    if (CheckAutoUpdate(key.AssetName))
        AutoUpdateManager::SP().m_asked[key.AssetName].push_back(std::move(callback));
    else
        callback(true);
}

bool UpdateStateManager::CheckAutoUpdate(std::string_view filePath) {
    return AutoUpdateManager::AutoUpdate && AutoUpdateManager::SP().UpdateFiles.contains(filePath);
}

bool UpdateStateManager::RemoveAutoUpdate(std::string_view filePath) {
    if (filePath.empty())
        return false;
    AutoUpdateManager& manager = AutoUpdateManager::SP();
    manager.UpdateFiles.erase(std::string(filePath));
    manager.m_asked.erase(std::string(filePath));
    return true;
}

void UpdateStateManager::RemoveUpdateReadEvent(std::string_view filePath) {
    auto& asked = AutoUpdateManager::SP().m_asked;
    if (auto waiting = asked.find(filePath); waiting != asked.end())
        waiting->second.clear();
}

DESCRIBE(AutoUpdateManager) {}

} // namespace client
