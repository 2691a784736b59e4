// An update that downloads nothing and plays a given part: by itself, that all files are already up to date.
#pragma once

#include <vector>

#include "client/boot/StartUpdate.h"

namespace client {

class ScriptedUpdate : public IStartUpdate {
public:
    struct Report {
        EUpdateStatus state;
        int errorCode = 0;
        std::string errorTips = {};
    };

    // Told one in each frame, once the boot windows are there.
    std::vector<Report> reports{
        {EUpdateStatus::eUpdateReady}, {EUpdateStatus::eUpdateAssets}, {EUpdateStatus::eUpdateFinish}};
    size_t told = 0;
    bool haveUpdated = false;
    std::string downloadedPackage;
    bool wasStopped = false;

    Routine CheckUpdate(SceneObject* host, UpdateStateCallback callback) override;
    bool HaveUpdated() const override { return haveUpdated; }
    std::string CurrVersion() const override { return "1.0.12.231"; }
    std::string apkDownloadPath() const override { return downloadedPackage; }
    std::string GetLocalAssetPath(std::string_view fileName) const override;
    void StopDownload() override { wasStopped = true; }
};

} // namespace client
