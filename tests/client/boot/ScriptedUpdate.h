// An update that downloads nothing and plays a given part: by itself, that all files are already up to date.
#pragma once

#include <vector>

#include "client/boot/StartUpdate.h"
#include "client/boot/StringTable.h"
#include "client/boot/TinyUIManager.h"
#include "client/toolbox/MobileUtil.h"
#include "engine/files/Files.h"
#include "engine/files/Folders.h"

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

    Routine CheckUpdate(SceneObject*, UpdateStateCallback callback) override {
        co_await Until([] { return TinyUIManager::Instance().Startup(); });
        for (const Report& report : std::vector(reports)) {
            callback(report.state, report.errorCode, report.errorTips);
            if (report.state == EUpdateStatus::eUpdateReady)
                MutilLanStringTable::SwitchLang();
            ++told;
            co_await NextFrame();
        }
    }
    bool HaveUpdated() const override { return haveUpdated; }
    std::string CurrVersion() const override { return "1.0.12.231"; }
    std::string apkDownloadPath() const override { return downloadedPackage; }
    std::string GetLocalAssetPath(std::string_view fileName) const override {
        std::string newer = MobileUtil::DataPath() + std::string(fileName);
        return Files::Exists(newer) ? newer : Folders::Assets() + "/" + std::string(fileName);
    }
    void StopDownload() override { wasStopped = true; }
};

} // namespace client
