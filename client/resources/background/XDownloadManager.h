// Loads single bundle files during the game, a few at a time. Nothing asks for one yet: only Init runs.
#pragma once

#include <deque>
#include <functional>
#include <memory>
#include <string>
#include <string_view>

#include "client/core/Prelude.h"
#include "engine/bundles/Bundle.h"

namespace client {

// One load. It reports once.
struct DownloadItem {
    static constexpr int IO_TYPE_DICT = 0; // in the data folder
    static constexpr int IO_TYPE_APK = 1;  // in the package

    std::string url; // the full path
    int IoType = IO_TYPE_DICT;
    int size = 0;
    uint32_t uniqueKey = 0; // the caller's
    bool isSync = false;
    bool IsDone = false;
    bool hasError = false;
    Ref<Bundle> ab;
    std::function<void(DownloadItem&)> LoadCompletedEvent;
};

class XDownloadManager {
public:
    static constexpr int maxLoading = 8;
    // Of the files in force, as one number; 0 until Init, and for a version that has not four parts.
    static inline int AssetVersion = 0;

    static void Init(bool bAutoUpdate);
    // Files of the package wait while others load.
    static std::shared_ptr<DownloadItem> GetDownload(std::string_view url, int size, uint32_t callbackKey,
                                                     std::function<void(DownloadItem&)> callback);
    // Starts one that waits, if there is room.
    static void Update();
    static bool IsAssetBundle(std::string_view url) { return url.ends_with(".ab") || url.ends_with(".asset"); }

private:
    static void Start(std::shared_ptr<DownloadItem> item);

    static inline int s_loading = 0;
    static inline std::deque<std::shared_ptr<DownloadItem>> s_waiting;
};

} // namespace client
