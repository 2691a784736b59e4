// Brings the data folder up to date with the resource server at each start, before the game begins. UpdateManager.cpp
// finds out what is here and what the server has, UpdateDownload.cpp fetches it, by
// HttpLoader, which keeps a file only if its digest is right.
//
// What lies in the data folder hides what came with the package. So after an update, and after a new package has been
// installed, every file there must be one that the manifest in force names, with its digest.
#pragma once

#include <mutex>
#include <string>
#include <string_view>
#include <vector>

#include "client/boot/StartUpdate.h"
#include "client/boot/TinyUIManager.h"
#include "client/resources/http/HttpLoader.h"
#include "client/resources/manifest/AssetManifest.h"
#include "client/resources/manifest/Versions.h"

namespace client {

class UpdateManager : public IStartUpdate {
public:
    static constexpr const char* AssetMasterFile = manifestName;
    static constexpr const char* VersionFile = "Version.txt";
    static constexpr const char* zipTxtFile = "zip.txt";
    static constexpr double AUTOUPDATELANGTIME = 30; // seconds that the question about the language waits

    // The one that the client runs; none when another update stands in its place.
    static UpdateManager* Instance();

    Routine CheckUpdate(SceneObject* host, UpdateStateCallback callback) override;
    void StopDownload() override;
    bool IsDownloading() const { return HttpLoader::Instance().Working(); }

    bool HaveUpdated() const override { return m_haveUpdated; }
    std::string CurrVersion() const override { return m_currVersion; }
    std::string apkDownloadPath() const override { return m_package; }
    std::string GetLocalAssetPath(std::string_view fileName) const override;
    std::string GetServerAssetPath(std::string_view assetName) const;
    // As the device is set, by the number that preferences and addresses have; 40 is traditional Chinese.
    static int GetOSLanguage();

    // The versions of the package, of the data folder and of the server.
    const std::string& internalApkVersion() const { return m_internal.apkVersion; }
    const std::string& internalAssetVersion() const { return m_internal.assetVersion; }
    const std::string& sdcardAssetVersion() const { return m_sdcard.assetVersion; }
    const std::string& serverApkVersion() const { return m_server.version.apkVersion; }

private:
    // Ends the update; thrown by its steps and told to the boot object.
    struct Failure {
        int code;
        std::string tips;
    };

    // What the worker tells of its downloads, and the routine shows.
    struct Downloads {
        int64_t total = 0; // bytes
        int64_t received = 0;
        double speed = 0; // bytes a second
        int files = 0;
        int completed = 0;
        int errorCode = 0;
        std::string missingFile; // its address
    };

    static TinyUIManager& Windows() { return TinyUIManager::Instance(); }
    void Report(EUpdateStatus state) { m_callback(state, 0, ""); }

    // --- What is here, and what the server has ---
    Routine OpenWindows();
    Routine WaitForNetwork();
    Routine ReadVersions();
    bool ReadDataFolderVersion(); // false when there is none
    Routine UnpackArchives();
    Routine Unpack(ArchiveList archives, bool keepExisting);
    Routine ReadConfiguration();
    Routine ChooseLanguage();
    Routine FindLanguage();
    std::string DescriptionUrl() const;
    Routine ReadServerDescription();
    // Into `m_text`, or with a reason in `m_error`.
    Routine Request(std::string address, int attempts, double pause);
    bool IsMissing() const; // the server answered that it hasn't got what was requested
    [[noreturn]] void FailByAnswer(const std::string& otherwise) const;

    // --- Fetching it ---
    static void DeletePackages();
    Routine UpdatePackage();
    Routine AskBeforeDownload();
    Routine Ask(std::string text);
    Routine UpdateAssets();
    Routine FetchAssets(std::vector<AssetItem> assets);
    void DropInterruptedUpdate();
    bool IsAssetUpdateDue() const;
    Routine Fetch(std::deque<HttpTask> tasks, int64_t size, double betweenLooks);
    void OnHttpLoadCallback(ELoadState state, const HttpTask& task, int64_t increment, double speed, int64_t length);
    void ShowProgress();
    Downloads GetDownloads() const;

    UpdateStateCallback m_callback;
    std::string m_noCache; // makes each request another one, for servers between us and ours
    AssetVersion m_sdcard;
    AssetVersion m_internal;
    ServerDescription m_server;
    std::string m_gate; // the folder of the server's descriptions
    std::string m_spid;
    std::string m_tpuid;
    bool m_multiLanguage = false;
    int m_language = 0;          // of the description; 0 is the plain one
    bool m_fromInternal = false; // the data folder was emptied for a newer package

    std::string m_text;
    std::string m_error;

    std::string m_currVersion;
    std::string m_package;
    bool m_haveUpdated = false;

    mutable std::mutex m_downloadsMutex;
    Downloads m_downloads;
};

} // namespace client
