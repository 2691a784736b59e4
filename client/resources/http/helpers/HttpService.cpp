#include "client/resources/http/helpers/HttpService.h"

#include "client/core/Helper.h"
#include "client/toolbox/MobileUtil.h"
#include "engine/files/Files.h"
#include "engine/objects/Frame.h"

namespace client {

void HttpService::Load(const std::string& url, LoadCallback callback, ProgressCallback progress, double timeout,
                       std::string form) {
    if (url.empty())
        return Helper::LogError("[Http Service] URL is NULL");
    auto same = std::ranges::find(DownloadList, url, &URLRequest::url);
    if (same == DownloadList.end()) {
        DownloadList.push_back({url,
                                WebRequest({.address = url, .body = std::move(form)}),
                                Frame::RealTime(),
                                timeout < 1 ? DEFAULT_TIMEOUT : timeout,
                                {},
                                {}});
        same = DownloadList.end() - 1;
    }
    same->callbacks.push_back(std::move(callback));
    if (progress)
        same->progress.push_back(std::move(progress));
}

void HttpService::OnFrame() {
    std::vector<URLRequest> over;
    for (size_t i = 0; i < DownloadList.size();) {
        URLRequest& request = DownloadList[i];
        if (request.web.IsDone() || Frame::RealTime() - request.startTime > request.timeout) {
            over.push_back(std::move(request));
            DownloadList.erase(DownloadList.begin() + static_cast<ptrdiff_t>(i));
            continue;
        }
        ++i;
    }
    // Callbacks may load more.
    for (size_t i = 0, count = DownloadList.size(); i < count; ++i) {
        if (!DownloadList[i].progress.empty())
            ProgressCallback(DownloadList[i].progress[0])(DownloadList[i].web.Progress());
    }
    for (const URLRequest& request : over) {
        bool isDone = request.web.IsDone();
        if (!isDone || !request.web.Error().empty())
            Helper::LogFormat("[Http Service] {0} , {1}", isDone ? request.web.Error() : "TIMEOUT", request.url);
        for (const LoadCallback& callback : request.callbacks) {
            try {
                callback(isDone ? &request.web : nullptr);
            } catch (const std::exception& error) {
                Helper::LogError(error.what());
            }
        }
    }
}

AssetFile::AssetFile(std::string relaPath, std::string url) : RelaPath(std::move(relaPath)), Url(std::move(url)) {
    bool isText = RelaPath.find(".txt", 1) != std::string::npos || RelaPath.find(".xml", 1) != std::string::npos;
    Type = isText ? AssetFileType::TEXT : AssetFileType::BYTE;
}

bool AssetFile::Exists() const {
    return Files::Exists(MobileUtil::DataPath() + RelaPath);
}

void HttpWorker::StartDownload(std::vector<AssetFile> list, std::function<void(bool)> onComplete,
                               std::function<void(int)> onProgress, std::function<void(const WebRequest&)> onOneDone,
                               bool saveToLocalOnFinish) {
    if (m_isBusy)
        return Helper::Log("Queue is in downloading ,pls wiat it done ");
    m_assetList = std::move(list);
    m_index = 0;
    m_saves = saveToLocalOnFinish;
    m_onComplete = std::move(onComplete);
    m_onProgress = std::move(onProgress);
    m_onOneDone = std::move(onOneDone);
    m_isBusy = !m_assetList.empty();
    m_isBusy ? LoadNext() : End(true);
}

void HttpWorker::LoadNext() {
    constexpr double longest = 120;
    HttpService::Instance().Load(
        m_assetList[m_index].Url, [this](const WebRequest* request) { OnLoaded(request); },
        [this](double progress) { Tell(progress); }, longest);
}

void HttpWorker::Tell(double progress) const {
    if (m_onProgress)
        m_onProgress(static_cast<int>((static_cast<double>(m_index) + progress) / m_assetList.size() * 100));
}

void HttpWorker::OnLoaded(const WebRequest* request) {
    const AssetFile& file = m_assetList[m_index];
    bool isThere = request && request->Error().empty();
    if (isThere && m_saves && !request->Bytes().empty())
        isThere = MobileUtil::WriteByteFile(file.RelaPath, request->Bytes());
    if (!isThere) {
        Helper::LogFormat("HttpService:Skiped the not exist file: _index{0} url:{1}", m_index, file.Url);
        return End(false);
    }
    if (m_onOneDone)
        m_onOneDone(*request);
    Tell(0);
    ++m_index < m_assetList.size() ? LoadNext() : End(true);
}

void HttpWorker::End(bool success) {
    m_isBusy = false;
    if (m_onComplete)
        m_onComplete(success);
}

DESCRIBE(HttpService) {}
DESCRIBE(HttpWorker) {}

} // namespace client
