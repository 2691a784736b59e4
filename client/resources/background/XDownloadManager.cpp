#include "client/resources/background/XDownloadManager.h"

#include "client/core/Helper.h"
#include "client/core/text/UnetUtil.h"
#include "client/resources/ResourceFolders.h"
#include "client/resources/update/UpdateManager.h"
#include "client/toolbox/MobileUtil.h"
#include "engine/base/ThreadPool.h"
#include "engine/files/Files.h"

namespace client {

void XDownloadManager::Init(bool) {
    const UpdateManager* update = UpdateManager::Instance();
    if (AssetVersion != 0 || !update)
        return;
    const std::string& version =
        update->sdcardAssetVersion() == noVersion ? update->internalAssetVersion() : update->sdcardAssetVersion();
    try {
        std::vector<int32_t> parts = UnetUtil::toIntArray(version, '.');
        if (parts.size() == 4)
            AssetVersion = static_cast<int>(parts[0] * int64_t{100'000'000} + parts[2] * int64_t{10'000} + parts[3]);
    } catch (const std::exception& error) {
        Helper::LogErrorFormat("error:{0}", error.what());
    }
    Helper::LogFormat("AssetVersion={0}", AssetVersion);
}

std::shared_ptr<DownloadItem> XDownloadManager::GetDownload(std::string_view url, int size, uint32_t callbackKey,
                                                            std::function<void(DownloadItem&)> callback) {
    auto item = std::make_shared<DownloadItem>();
    item->url = FindResource(url);
    item->IoType =
        item->url.starts_with(MobileUtil::DataPath()) ? DownloadItem::IO_TYPE_DICT : DownloadItem::IO_TYPE_APK;
    item->size = size;
    item->uniqueKey = callbackKey;
    for (std::string_view start : {"Prefab", "UIAtlas", "UIPanel", "png"})
        item->isSync = item->isSync || url.starts_with(start);
    item->LoadCompletedEvent = std::move(callback);
    if (item->IoType == DownloadItem::IO_TYPE_DICT || s_loading < maxLoading)
        Start(item);
    else
        s_waiting.push_back(item);
    return item;
}

void XDownloadManager::Update() {
    if (s_waiting.empty() || s_loading >= maxLoading)
        return;
    std::shared_ptr<DownloadItem> next = s_waiting.front();
    s_waiting.pop_front();
    Start(next);
}

void XDownloadManager::Start(std::shared_ptr<DownloadItem> item) {
    bool counts = item->IoType == DownloadItem::IO_TYPE_APK;
    s_loading += counts;
    auto finish = [item, counts](std::vector<uint8_t> bytes) {
        s_loading -= counts;
        if (IsAssetBundle(item->url) && !bytes.empty())
            item->ab = Bundle::Open(std::move(bytes), item->url);
        item->hasError = bytes.empty() && !item->ab;
        item->IsDone = true;
        if (item->hasError)
            Helper::LogErrorFormat("Load Error: url: {0}", item->url);
        if (item->LoadCompletedEvent)
            std::exchange(item->LoadCompletedEvent, nullptr)(*item);
    };
    ThreadPool::Run(
        [item, finish] {
            std::vector<uint8_t> bytes = Files::Read(item->url).value_or(std::vector<uint8_t>());
            RunOnMainThread([finish, bytes = std::move(bytes)]() mutable { finish(std::move(bytes)); });
        },
        [finish](const std::string&) { RunOnMainThread([finish] { finish({}); }); });
}

} // namespace client
