// The second half of the start-up update: fetches a new package, or the resources that have changed.
#include "client/boot/GameEntry.h"
#include "client/boot/StringTable.h"
#include "client/core/Helper.h"
#include "client/resources/ResourceFolders.h"
#include "client/resources/update/FileHashManager.h"
#include "client/resources/update/UpdateManager.h"
#include "client/toolbox/MobileUtil.h"
#include "engine/data/Digest.h"
#include "engine/files/Files.h"
#include "engine/files/Folders.h"
#include "engine/objects/Frame.h"
#include "engine/objects/WorkerAnswer.h"
#include "engine/phone/Device.h"
#include "engine/web/WebRequest.h"

namespace client {

namespace {

constexpr double kilobyte = 1024;
constexpr double megabyte = 1024 * 1024;
constexpr int64_t smallestTotal = 100 * 1024; // so that the size never reads 0.0 MB

std::string PackageEnding() {
    DeviceKind kind = TheDevice().kind;
    return kind == DeviceKind::Android   ? ".apk"
           : kind == DeviceKind::Iphone  ? ".ipa"
           : kind == DeviceKind::Windows ? ".exe"
                                         : "";
}

// A damaged manifest of the data folder gives way to the package's. What else lies there is then unknown.
bool ReadLocalManifest(AssetItems& items) {
    std::string folder = MobileUtil::DataPath();
    bool isUpdated = Files::Exists(folder + manifestName);
    std::optional<std::vector<uint8_t>> bytes;
    if (isUpdated && (bytes = Files::Read(folder + manifestName)) && ReadAssetBytes(*bytes, items))
        return true;
    AssetItems packaged;
    bytes = Files::Read(FindPackaged(manifestName));
    if (!bytes || !ReadAssetBytes(*bytes, packaged))
        return false;
    // A damaged manifest may have left entries behind before it failed.
    items = {};
    for (const AssetItem& item : packaged.All()) {
        // A file of the same name in the data folder hides the package's, and its contents are
        // unknown. Leaving it out keeps the package's digest from vouching for it. Without a
        // manifest in the data folder every entry is taken.
        if (!isUpdated || !Files::Exists(folder + item.AssetName))
            items.Add(item.AssetName, item.AssetSize, item.AssetMd5);
    }
    return true;
}

// Both flags start as damaged and are cleared only by a manifest that was read, so the list means
// something only when both are false.
struct Comparison {
    bool serverIsDamaged = true;
    bool localIsDamaged = true;
    UpdateList list;
};

Comparison Compare(std::span<const uint8_t> server) {
    Comparison result;
    AssetItems theirs, ours;
    result.serverIsDamaged = !ReadAssetBytes(server, theirs);
    result.localIsDamaged = !ReadLocalManifest(ours);
    if (!result.serverIsDamaged && !result.localIsDamaged)
        result.list =
            DiffManifests(theirs, ours, FileHashManager::ReadAllLine(), Files::List(MobileUtil::DataPath() + "shared"));
    return result;
}

} // namespace

// --- The package ---

// Whole or in part: those of earlier runs are installed by now, or too old.
void UpdateManager::DeletePackages() {
    std::string ending = PackageEnding();
    for (const std::string& name : Files::List(MobileUtil::DataPath())) {
        // Every name ends with an empty ending, so without the first test a device of another kind
        // would lose all that is listed.
        if (!ending.empty() && (name.ends_with(ending) || name.ends_with(ending + ".part")))
            Files::Delete(MobileUtil::DataPath() + name);
    }
}

Routine UpdateManager::UpdatePackage() {
    if (m_gate.empty() || m_tpuid.empty()) {
        Helper::LogError("no force update because of tpuid in developconfig");
        throw Failure{0, StringTable::STR_11.Get()};
    }
    co_await Request(m_gate + "xml/" + m_tpuid + ".xml" + m_noCache, 5, 0);
    if (!m_error.empty())
        FailByAnswer(StringTable::STR_11.Get());
    std::optional<PackageDescription> package = PackageDescription::Read(m_text);
    if (!package)
        throw Failure{2, StringTable::STR_40.Get()};

    std::string name = package->version + PackageEnding();
    bool isNew = CompareVersion(package->version, m_internal.apkVersion) > 0 &&
                 (m_sdcard.apkVersion == noVersion || CompareVersion(package->version, m_sdcard.apkVersion) > 0);
    Helper::LogFormat("package {0}, installed {1}", package->version, m_internal.apkVersion);
    if (!isNew)
        co_return;
    Report(EUpdateStatus::eUpdateAPK);
    co_await NextFrame();
    co_await Ask(StringTable::STR_39.Get());
    if (TheDevice().kind != DeviceKind::Android) {
        Helper::LogFormat("phone force update url:{0}", package->downloadUrl); // only its shop can install it
        co_return;
    }
    co_await AskBeforeDownload();

    Windows().SetLoadingProgress(0, StringTable::STR_49);
    HttpTask task(package->downloadUrl, name, "", EHttpFileType::HFT_APK);
    task._minReadSize = 2 * 1024 * 1024;
    // The size of the package isn't known, so the total starts at 0 and OnHttpLoadCallback raises
    // it to the length the loader reports.
    co_await Fetch({task}, 0, 0.1);
    Downloads downloads = GetDownloads();
    if (downloads.completed != downloads.files)
        throw Failure{downloads.errorCode, StringTable::STR_40.Get()};
    m_package = MobileUtil::DataPath() + name;
    m_currVersion = m_server.version.apkVersion;
    m_haveUpdated = true;
}

// A no quits.
Routine UpdateManager::Ask(std::string text) {
    // Shared with the button's callback, which may live longer than this routine. A return means
    // yes, so callers have nothing to check.
    auto confirmed = std::make_shared<bool>(false);
    Windows().ShowMessageBox([confirmed](SceneObject*) { *confirmed = true; }, [](SceneObject*) { Frame::Quit(); },
                             text);
    co_await Until([confirmed] { return *confirmed; });
}

Routine UpdateManager::AskBeforeDownload() {
    if (!MobileUtil::IsWifi())
        co_await Ask(StringTable::STR_79.Get());
}

// --- The resources ---

bool UpdateManager::IsAssetUpdateDue() const {
    const AssetVersion& server = m_server.version;
    // The checks for leftovers and damage come before the versions count, since they call for an
    // update even when the server's version is the same.
    bool isNewerThanHere = CompareVersion(server.assetVersion, m_sdcard.assetVersion) > 0;
    // What an interrupted update has left would hide files of a newer package.
    if (!FileHashManager::ReadAllLine().empty())
        return true;
    // With a damaged manifest the game would run by the package's, and never find what came since.
    std::optional<std::string> manifest = MobileUtil::GenFileMD5(MobileUtil::DataPath() + AssetMasterFile);
    if (manifest && !m_sdcard.assetChecksum.empty() && manifest != m_sdcard.assetChecksum)
        return true;
    if (m_multiLanguage && server.langFlag != 0) {
        // The data folder's language decides, or the package's where the folder has none. With 2
        // here and 3 on the server an update is due; with 2 on both sides only when the server's
        // version is newer than the folder's, even if the package has caught up.
        bool isOtherLanguage = m_sdcard.langFlag != 0 ? server.langFlag != m_sdcard.langFlag || isNewerThanHere
                                                      : server.langFlag != m_internal.langFlag;
        if (isOtherLanguage)
            return true;
    }
    return isNewerThanHere && CompareVersion(server.assetVersion, m_internal.assetVersion) > 0;
}

// Where the package has outrun the server, what was fetched for an older version would hide the package's files for
// ever.
void UpdateManager::DropInterruptedUpdate() {
    bool isOutrun = CompareVersion(m_internal.assetVersion, m_server.version.assetVersion) > 0;
    // A version in the data folder means that an update was completed there, and its files stay.
    if (!isOutrun || m_sdcard.assetVersion != noVersion)
        return;
    for (const auto& [name, digest] : FileHashManager::ReadAllLine()) {
        if (std::optional<std::string> path = Folders::Inside(MobileUtil::DataPath(), name))
            Files::Delete(*path);
    }
    // Last, so that a run that ends within the loop leaves the lines for the next.
    FileHashManager::Cleanup();
}

Routine UpdateManager::UpdateAssets() {
    // Before the question below, since left-over lines alone would make an update due.
    DropInterruptedUpdate();
    bool isDue = IsAssetUpdateDue();
    Helper::LogFormat("serverAssetVersion:{0} sdcardAssetVersion:{1} internalAssetVersion:{2} needupdate asset = {3}",
                      m_server.version.assetVersion, m_sdcard.assetVersion, m_internal.assetVersion, isDue);
    if (!isDue)
        co_return;
    Report(EUpdateStatus::eUpdateAssets);
    co_await NextFrame();

    WebRequest server({.address = GetServerAssetPath(AssetMasterFile)});
    co_await server;
    if (!server.Error().empty())
        throw Failure{2, StringTable::STR_86.Get()};
    // The checksum came with the server's description, the manifest by a request of its own; here
    // it shows that both belong to the same release.
    if (Md5(server.Bytes()) != m_server.version.assetChecksum) {
        Helper::Log("update version checksum is error !!!");
        throw Failure{0, StringTable::STR_86.Get()};
    }
    // Named, since the compiler frees what a lambda holds inside of co_await too early.
    Answer<Comparison> comparing = AskWorker([theirs = server.Bytes()] { return Compare(theirs); });
    Comparison comparison = co_await comparing;
    if (comparison.serverIsDamaged)
        throw Failure{2, StringTable::STR_86.Get()};
    if (comparison.localIsDamaged)
        throw Failure{2, StringTable::STR_85.Get()};

    // Nothing to fetch is no reason to stop: the manifest and the version still have to be stored,
    // or the update would be due again at the next start.
    if (!comparison.list.download.empty())
        co_await FetchAssets(std::move(comparison.list.download));

    // In this order: whatever ends it in the middle, the next start finds what is still to do.
    if (!MobileUtil::WriteByteFile(AssetMasterFile, server.Bytes()) ||
        !MobileUtil::WriteStringFile(VersionFile, m_server.version.Write()) || !FileHashManager::Cleanup())
        throw Failure{3, StringTable::STR_82.Get()};
    // Only now, as up to here the old manifest might still need them.
    for (const std::string& name : comparison.list.unusedShared)
        Files::Delete(MobileUtil::DataPath() + "shared/" + name);
    m_sdcard = m_server.version;
    GameEntry::Instance().CurrAssetVersion = m_sdcard.assetVersion;
    m_haveUpdated = true;
}

Routine UpdateManager::FetchAssets(std::vector<AssetItem> assets) {
    std::deque<HttpTask> tasks;
    int64_t size = 0;
    for (const AssetItem& item : assets) {
        // The digest does more than travel along: OnHttpLoadCallback writes it down when the file
        // is complete, and an interrupted update goes on from those lines.
        tasks.emplace_back(GetServerAssetPath(item.AssetName), item.AssetName, item.AssetMd5,
                           EHttpFileType::HFT_SIMPLE);
        size += item.AssetSize;
    }
    co_await AskBeforeDownload();
    Windows().SetLoadingProgress(0, StringTable::STR_47);
    // Three files of 10,000 bytes come to 30,000, and the total is set to 102,400 instead.
    co_await Fetch(std::move(tasks), std::max(size, smallestTotal), 0.2);
    Downloads downloads = GetDownloads();
    // Asked first, because a missing file also leaves the count short and would otherwise get the
    // general message.
    if (!downloads.missingFile.empty()) {
        Windows().SetLoadingProgress(0, downloads.missingFile);
        throw Failure{downloads.errorCode, StringTable::STR_96.Get()};
    }
    // The count decides and not the error code, as the timeout of an asset sets no code.
    if (downloads.completed != downloads.files)
        throw Failure{downloads.errorCode, StringTable::STR_82.Get()};
}

// --- The worker ---

void UpdateManager::StopDownload() {
    HttpLoader::Instance().Stop();
}

Routine UpdateManager::Fetch(std::deque<HttpTask> tasks, int64_t size, double betweenLooks) {
    {
        // Reset before the loader can report. The braces end the lock ahead of the co_await below,
        // since OnHttpLoadCallback needs the same mutex on its own thread.
        std::lock_guard lock(m_downloadsMutex);
        m_downloads = {.total = size, .files = static_cast<int>(tasks.size())};
    }
    Helper::LogFormat("need update file count:{0}", tasks.size());
    auto tell = [this](ELoadState state, const HttpTask& task, int64_t increment, double speed, int64_t length) {
        OnHttpLoadCallback(state, task, increment, speed, length);
    };
    if (tasks.size() == 1 && tasks[0]._type == EHttpFileType::HFT_APK)
        HttpLoader::Instance().Download(tasks[0], tell);
    else
        HttpLoader::Instance().Download(std::move(tasks), tell);
    // Stops at the first error without waiting for the other files. There is no result: callers
    // look at GetDownloads.
    while (HttpLoader::Instance().Working() && GetDownloads().errorCode == 0) {
        co_await Seconds(betweenLooks);
        ShowProgress();
    }
    Helper::LogFormat("downloaded file count: {0}", GetDownloads().completed);
}

void UpdateManager::ShowProgress() {
    Downloads now = GetDownloads();
    // A total of 0 can't be divided by, and a speed of 0 means that none was reported yet; a
    // starved loader still gets its message.
    if (now.total == 0 || (now.speed == 0 && !HttpLoader::Instance().IsStarved()))
        return;
    float progress = static_cast<float>(static_cast<double>(now.received) / static_cast<double>(now.total));
    if (HttpLoader::Instance().IsStarved())
        return Windows().SetLoadingProgress(progress, StringTable::STR_90);
    auto size = static_cast<double>(now.total) / megabyte;
    Windows().SetLoadingProgress(progress,
                                 FormatText(StringTable::STR_48.Get(), static_cast<double>(now.received) / megabyte,
                                            size, now.speed / kilobyte));
}

UpdateManager::Downloads UpdateManager::GetDownloads() const {
    std::lock_guard lock(m_downloadsMutex);
    return m_downloads;
}

// On the worker's thread.
void UpdateManager::OnHttpLoadCallback(ELoadState state, const HttpTask& task, int64_t increment, double speed,
                                       int64_t length) {
    // The line is written before the lock is taken, so the disk doesn't hold up a reader of the
    // numbers. A file whose line fails isn't counted as completed, though it arrived, and ends in
    // the default case below.
    if (state == ELoadState::HS_COMPLETED && !task._md5.empty() &&
        !FileHashManager::WriteLine(task._relaPath, task._md5))
        state = ELoadState::HS_FAILURE; // the disk is full
    std::lock_guard lock(m_downloadsMutex);
    switch (state) {
    case ELoadState::HS_LOADING:
    case ELoadState::HS_COMPLETED:
        m_downloads.received += increment;
        // For a package 0 grows to its length, say 50,000,000. For assets the sum stays, unless
        // more arrives than the manifest announced.
        m_downloads.total = std::max({m_downloads.total, length, m_downloads.received});
        // A report without a speed keeps the last one, which ShowProgress needs to go on showing.
        m_downloads.speed = speed > 0 ? speed : m_downloads.speed;
        m_downloads.completed += state == ELoadState::HS_COMPLETED;
        break;
    case ELoadState::HS_TIMEOUT:
        Helper::LogErrorFormat("load timeout : {0}", task._url);
        // For an asset this is no error yet: Fetch goes on while the loader works.
        if (task._type == EHttpFileType::HFT_APK)
            m_downloads.errorCode = 3; // nobody tries again
        break;
    case ELoadState::HS_NOFILE:
        Helper::LogErrorFormat("-----无效链接404文件: {0}", task._url);
        m_downloads.errorCode = 7;
        m_downloads.missingFile = task._url;
        break;
    default:
        m_downloads.errorCode = 3;
    }
}

} // namespace client
