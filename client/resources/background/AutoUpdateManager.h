// Fetches during the game what the start-up update has left out, one file at a time; a load that needs such a file
// waits for it. It rests unless the update leaves something out, which it never does today.
#pragma once

#include <functional>
#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "client/core/Singleton.h"
#include "client/resources/manifest/AssetManifest.h"

namespace client {

class AutoUpdateManager : public XSingleton<AutoUpdateManager> {
    DESCRIBED(AutoUpdateManager, Object)

public:
    using Files = std::map<std::string, AssetItem, std::less<>>;

    static inline bool AutoUpdate = false; // something is left out

    Files AllFiles;    // of the manifest in force
    Files UpdateFiles; // those still to fetch

    // Finds out what is missing, and begins.
    void Init();
    // Starts the next download if none is under way. Once per frame.
    void Breathe();

private:
    friend class UpdateStateManager;
    using Waiting = std::vector<std::function<void(bool)>>;
    class Download;

    void OnDownloaded(const AssetItem& item, bool isRight);

    std::map<std::string, Waiting, std::less<>> m_asked; // to be fetched before all others
    std::string m_current;
    int m_errorTimes = 0;
};

// What loads ask before they read a file.
class UpdateStateManager {
public:
    // Calls back once the file is there, at once when nothing is missing; with false when it can't be had.
    static void AddUpdateState(const AssetItem& key, std::function<void(bool)> callback);
    static bool CheckAutoUpdate(std::string_view filePath);
    static bool RemoveAutoUpdate(std::string_view filePath);
    // Whoever waits for it doesn't want to know any more.
    static void RemoveUpdateReadEvent(std::string_view filePath);
};

} // namespace client
