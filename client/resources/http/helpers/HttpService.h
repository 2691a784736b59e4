// Web requests of the game by address: whoever asks for one that is under way gets its answer, too. HttpWorker fetches
// a list of files with it.
#pragma once

#include <functional>
#include <string>
#include <vector>

#include "client/core/Singleton.h"
#include "engine/web/WebRequest.h"

namespace client {

class HttpService : public USingleton<HttpService> {
    DESCRIBED(HttpService, Component)

public:
    static constexpr int DEFAULT_TIMEOUT = 30; // seconds

    // Gets none when it took too long.
    using LoadCallback = std::function<void(const WebRequest* request)>;
    using ProgressCallback = std::function<void(double progress)>;

    void Load(const std::string& url, LoadCallback callback, ProgressCallback progress = {}, double timeout = 0,
              std::string form = {});

    void OnFrame() override;

private:
    struct URLRequest {
        std::string url;
        WebRequest web;
        double startTime;
        double timeout;
        std::vector<LoadCallback> callbacks; // in the order in which they came
        std::vector<ProgressCallback> progress;
    };

    std::vector<URLRequest> DownloadList;
};

enum class AssetFileType { NONE = 0, TEXT = 1, BYTE = 2 };

struct AssetFile {
    AssetFile(std::string relaPath, std::string url);

    std::string RelaPath; // below the data folder
    std::string Url;
    AssetFileType Type;

    bool Exists() const;
};

class HttpWorker : public XSingleton<HttpWorker> {
    DESCRIBED(HttpWorker, Object)

public:
    static HttpWorker& Instance() { return SP(); }

    // One after the other. The first that fails ends it, with false. An empty list is done at once.
    void StartDownload(std::vector<AssetFile> list, std::function<void(bool)> onComplete,
                       std::function<void(int percent)> onProgress = {},
                       std::function<void(const WebRequest&)> onOneDone = {}, bool saveToLocalOnFinish = false);
    const AssetFile* GetCurrentDownloadAsset() const { return m_isBusy ? &m_assetList[m_index] : nullptr; }

private:
    void LoadNext();
    void OnLoaded(const WebRequest* request);
    void End(bool success);
    void Tell(double progress) const;

    std::vector<AssetFile> m_assetList;
    size_t m_index = 0;
    bool m_isBusy = false;
    bool m_saves = false;
    std::function<void(bool)> m_onComplete;
    std::function<void(int)> m_onProgress;
    std::function<void(const WebRequest&)> m_onOneDone;
};

} // namespace client
