/*
 * Takes the client from its start to a data folder that matches the server, as one routine that
 * awaits its steps in a fixed order. Each step leaves what it found in members that later ones
 * read: the versions decide about unpacking, the configuration gives the address of the server's
 * description, and that decides what is downloaded. Request fetches local and remote text alike
 * into m_text and m_error, which the next request overwrites, so callers copy what they still
 * need. A step that can't go on throws Failure, which CheckUpdate turns into the callback's
 * answer.
 */
#include "client/resources/update/UpdateManager.h"

#include "client/boot/GameEntry.h"
#include "client/boot/StringTable.h"
#include "client/core/Helper.h"
#include "client/resources/BuildConfiguration.h"
#include "client/resources/ResourceFolders.h"
#include "client/resources/update/FileHashManager.h"
#include "client/resources/update/ZipHelper.h"
#include "client/toolbox/MobileUtil.h"
#include "engine/files/Files.h"
#include "engine/objects/Frame.h"
#include "engine/objects/Random.h"
#include "engine/objects/WorkerAnswer.h"
#include "engine/phone/Device.h"
#include "engine/phone/Phone.h"
#include "engine/phone/Preferences.h"
#include "engine/web/WebRequest.h"

namespace client {

namespace {

// Only the side effect counts: static initialisation puts an UpdateManager in place as the
// IStartUpdate instance.
[[maybe_unused]] const bool g_inPlace = [] {
    IStartUpdate::SetInstance(std::make_unique<UpdateManager>());
    return true;
}();

} // namespace

UpdateManager* UpdateManager::Instance() {
    return dynamic_cast<UpdateManager*>(&IStartUpdate::Instance());
}

std::string UpdateManager::GetLocalAssetPath(std::string_view fileName) const {
    return FindResource(fileName);
}

// On Android with asset version 1.2.3, "a.bin" becomes the asset root followed by
// Android/a.bin?r=123; without a version the query is left out. ReadServerDescription has to come
// first, since it fills m_server.
std::string UpdateManager::GetServerAssetPath(std::string_view assetName) const {
    std::string digits = m_server.version.assetVersion;
    std::erase(digits, '.');
    DeviceKind kind = TheDevice().kind;
    std::string_view platform = kind == DeviceKind::Android   ? "Android/"
                                : kind == DeviceKind::Iphone  ? "IOS/"
                                : kind == DeviceKind::Windows ? "Standalone/"
                                                              : "";
    return m_server.assetRoot + std::string(platform) + std::string(assetName) + (digits.empty() ? "" : "?r=" + digits);
}

int UpdateManager::GetOSLanguage() {
    const Device& device = TheDevice();
    if (device.LanguageName().find("Chinese") == std::string::npos)
        return static_cast<int>(device.language);
    // Stays empty on devices other than Android and after a failed call, which then gives
    // Language::Chinese.
    std::string language;
    if (device.kind == DeviceKind::Android) {
        PhoneAnswer answer = Phone::Call("getOSLanguage");
        if (answer.Failed())
            Helper::LogError(answer.error);
        else
            language = answer.value.ToText();
    }
    bool isTraditional = language == "zh-Hant-CN" || language == "zh_TW";
    return static_cast<int>(isTraditional ? Language::TraditionalChinese : Language::Chinese);
}

Routine UpdateManager::CheckUpdate(SceneObject*, UpdateStateCallback callback) {
    m_callback = std::move(callback);
    // Drawn once for the whole run, so DescriptionUrl keeps giving the same address as long as the
    // language stays the same.
    m_noCache = "?r=" + std::to_string(Random::Range(1, 2147483646));
    // Carried out of the handler so that StopDownload comes before the callback on either outcome.
    std::optional<Failure> failure;
    try {
        co_await OpenWindows();
        co_await WaitForNetwork();
        co_await ReadVersions();
        co_await UnpackArchives();
        co_await ReadConfiguration();
        co_await ChooseLanguage();
        co_await ReadServerDescription();
        DeletePackages();
        if (m_server.updateApk)
            co_await UpdatePackage();
        if (m_package.empty()) // else the new package brings its own
            co_await UpdateAssets();
    } catch (const Failure& error) {
        failure = error;
    }
    StopDownload();
    if (failure)
        m_callback(EUpdateStatus::eUpdateFailure, failure->code, failure->tips);
    else
        Report(EUpdateStatus::eUpdateFinish);
}

Routine UpdateManager::OpenWindows() {
    co_await Until([] { return Windows().Startup(); });
    Report(EUpdateStatus::eUpdateReady);
    MutilLanStringTable::SwitchLang();
    Windows().EnableProgress(true);
    Windows().SetLoadingProgress(0, StringTable::STR_80);
    Report(EUpdateStatus::eCheckNetState);
}

// Waits as long as it takes, but says so only at first.
Routine UpdateManager::WaitForNetwork() {
    constexpr int checks = 8;
    // With a second between checks, 1 to 7 show the count out of 8, the 8th logs the failure and
    // changes the text, and later ones wait in silence. CheckNetReachable is read anew each time,
    // so turning it off also ends the wait.
    for (int check = 1; GameEntry::Instance().CheckNetReachable && !MobileUtil::NetAvailable(); ++check) {
        if (check < checks) {
            Windows().SetLoadingProgress(0.1f, FormatText(StringTable::STR_7.Get(), check, checks));
        } else if (check == checks) {
            Helper::LogError("network is not reachable.");
            Windows().SetLoadingProgress(0.1f, StringTable::STR_13);
        }
        co_await Seconds(1);
    }
}

Routine UpdateManager::ReadVersions() {
    Windows().SetLoadingProgress(0.15f, StringTable::STR_56);
    if (ReadDataFolderVersion())
        Report(EUpdateStatus::eCheckVersionInfo);

    Windows().SetLoadingProgress(0.2f, StringTable::STR_56);
    co_await Request("file:" + FindPackaged(VersionFile), 1, 0);
    std::optional<AssetVersion> version = AssetVersion::Read(m_text);
    if (!version) {
        Helper::LogErrorFormat("Load apk version file error:{0}", m_error);
        throw Failure{2, StringTable::STR_84.Get()};
    }
    m_internal = *version;
    // The data folder's version, if there was one, goes before the package's.
    if (m_currVersion.empty())
        m_currVersion = m_internal.apkVersion;
}

// Leaves m_sdcard and m_currVersion as they were when the file is absent or yields no version.
bool UpdateManager::ReadDataFolderVersion() {
    std::string written = MobileUtil::DataPath() + VersionFile;
    std::optional<AssetVersion> version;
    if (Files::Exists(written))
        version = AssetVersion::Read(Files::ReadText(written).value_or(""));
    if (!version)
        return false;
    m_sdcard = *version;
    m_currVersion = version->apkVersion;
    return true;
}

// A package without archives, or with those that are unpacked already, leaves the data folder alone unless its own
// files are newer than what lies there. The archives of one without assets are a data folder of their own, with
// manifest and version: they replace what is there.
Routine UpdateManager::UnpackArchives() {
    std::string listFile = MobileUtil::DataPath() + zipTxtFile;
    ArchiveList here;
    if (Files::Exists(listFile))
        here = ArchiveList::Read(Files::ReadText(listFile).value_or(""));
    co_await Request("file:" + FindPackaged(zipTxtFile), 1, 0);
    ArchiveList packaged = ArchiveList::Read(m_text);
    // Kept because Unpack requests the password into m_text before this list is written out.
    std::string listText = m_text;
    // The marker tells one set of archives from another: the same marker here and in the package
    // means that they were unpacked before.
    bool mustUnpack = packaged.count > 0 && !packaged.marker.empty() && packaged.marker != here.marker;

    bool hasAssets = m_internal.assetVersion != noVersion;
    // Versions are compared only within one language. With the same langFlag, 1.3 in the package
    // against 1.2 in the data folder empties the folder.
    bool hasOlderAssets = m_sdcard.assetVersion != noVersion && m_internal.langFlag == m_sdcard.langFlag &&
                          CompareVersion(m_internal.assetVersion, m_sdcard.assetVersion) > 0;
    // The data folder is ahead of the package, as after a download; archives may then only add
    // files that it lacks.
    bool hasNewerAssets = hasAssets && CompareVersion(m_sdcard.assetVersion, m_internal.assetVersion) > 0;
    bool hasOlderArchives = mustUnpack && !here.marker.empty() && !hasNewerAssets;
    if (hasAssets && (hasOlderAssets || hasOlderArchives)) {
        Helper::Log("the package is newer than the data folder, which is emptied");
        // This takes the unpacked files and the list with their marker, so the version in memory
        // is reset too, and the archives are needed again even if their marker hasn't changed.
        MobileUtil::DeleteFiles(MobileUtil::DataPath(), true);
        m_fromInternal = true;
        m_sdcard.assetVersion = noVersion;
        mustUnpack = packaged.count > 0;
    }
    if (!mustUnpack)
        co_return;
    co_await Unpack(packaged, hasNewerAssets);
    if (!hasNewerAssets)
        FileHashManager::Cleanup(); // what it names may have been replaced
    // Written last: Unpack throws when an archive fails, the old marker stays, and the next start
    // unpacks again.
    Files::Write(listFile, listText);
    // The archives may have brought a Version.txt of their own.
    ReadDataFolderVersion();
}

Routine UpdateManager::Unpack(ArchiveList archives, bool keepExisting) {
    co_await Request("file:" + GetLocalAssetPath("myKey.txt"), 1, 0);
    std::string password = m_text;
    // Archives are named by number from 0, so a count of 3 means 0.zip, 1.zip and 2.zip, with
    // progress at 0, 0.33 and 0.67.
    for (int i = 0; i < archives.count; ++i) {
        Windows().SetLoadingProgress(static_cast<float>(i) / static_cast<float>(archives.count),
                                     FormatText(StringTable::STR_1001.Get(), i, archives.count));
        co_await NextFrame();
        std::string name = std::to_string(i) + ".zip";
        std::string copy = MobileUtil::DataPath() + name;
        // The worker gets copies of all it needs and touches no member; the packaged path is
        // looked up here, before the work is handed over.
        Answer<bool> unpacking = AskWorker([from = FindPackaged(name), copy, password, keepExisting] {
            return Files::Copy(from, copy) &&
                   (Files::Size(copy) == 0 ||
                    ZipHelper::UnZip(copy, MobileUtil::DataPath(), true, password, keepExisting));
        });
        if (!co_await unpacking) {
            Helper::LogErrorFormat("unzip asset error ! index={0} path={1}", i, copy);
            throw Failure{2, StringTable::STR_1002.Get()};
        }
    }
}

Routine UpdateManager::ReadConfiguration() {
    Windows().SetLoadingProgress(0.25f, StringTable::STR_57);
    Report(EUpdateStatus::eCheckAssetSite);
    Windows().SetLoadingProgress(0.3f, StringTable::STR_21);
    // Once the data folder was emptied for a newer package, the configuration has to be that
    // package's own.
    std::string path =
        m_fromInternal ? FindPackaged(BuildConfiguration::fileName) : GetLocalAssetPath(BuildConfiguration::fileName);
    co_await Request("file:" + path, 1, 0);
    if (!m_error.empty()) {
        Helper::LogErrorFormat("get local config error:{0}", path);
        throw Failure{3, StringTable::STR_83.Get()};
    }
    BuildConfiguration configuration(m_text);
    m_spid = configuration.Text("tolvane_spid");
    m_tpuid = configuration.Text("tpuid");
    m_multiLanguage = configuration.Number("multi_lang", 0) != 0;
    // Only its presence is checked here; the value isn't kept.
    if (configuration.Text("PLATFORM_AUTH_URL").empty())
        throw Failure{8, StringTable::STR_98.Get()};
    if (m_spid.empty())
        throw Failure{8, StringTable::STR_99.Get()};
    m_gate = configuration.Gate();
}

// The language of the resources is the one that was chosen before, else what the server has.
Routine UpdateManager::ChooseLanguage() {
    // m_language remains 0, which means the plain description.
    if (!m_multiLanguage || m_gate.empty())
        co_return;
    // The stored choice is taken without asking the server; ReadServerDescription looks for
    // another if the server hasn't got it.
    if (Preferences::Has("GameLang")) {
        m_language = Preferences::GetInt("GameLang", 0);
        MutilLanStringTable::SwitchLang();
        co_return;
    }
    co_await FindLanguage();
    // Nothing is stored, so the next start searches again.
    if (m_language == 0)
        co_return;
    int language = m_language;
    Preferences::SetInt("GameLang", language);
    MutilLanStringTable::SwitchLang();
    if (language != m_internal.langFlag) {
        Preferences::Delete("GameLang"); // whoever leaves now is told again at the next start
        // Shared with the button's callback, which may outlive this routine's wait.
        auto confirmed = std::make_shared<bool>(false);
        double start = Frame::Time();
        Windows().ShowMessageBoxNoCancel([confirmed](SceneObject*) { *confirmed = true; }, {}, StringTable::STR_1003);
        // Goes on at the button or after 30 seconds, whichever comes first; the box must then be
        // hidden here, as nobody may have pressed it.
        co_await Until([confirmed, start] { return *confirmed || Frame::Time() - start >= AUTOUPDATELANGTIME; });
        Windows().HideMessageBox();
        Preferences::SetInt("GameLang", language);
    }
}

// The device's if the server has it, else English, else none: the package's own.
Routine UpdateManager::FindLanguage() {
    for (int candidate : {GetOSLanguage(), static_cast<int>(Language::English)}) {
        Helper::LogFormat("auto select lang {0} : {1}", candidate, TheDevice().LanguageName());
        // Set before the request because DescriptionUrl builds the address from it. On success it
        // simply stays.
        m_language = candidate;
        co_await Request(DescriptionUrl(), 1, 0);
        if (m_error.empty() && ServerDescription::Read(m_text))
            co_return;
    }
    m_language = 0;
}

// With spid 7 and language 40 the gate is followed by xml/new_7_40.xml, with language 0 by
// xml/new_7.xml, and then by the query. Nothing puts a slash between, so the gate must end with
// one. An empty gate gives an empty address, which Request doesn't send.
std::string UpdateManager::DescriptionUrl() const {
    if (m_gate.empty())
        return {};
    return m_gate + "xml/new_" + m_spid + (m_language == 0 ? "" : "_" + std::to_string(m_language)) + ".xml" +
           m_noCache;
}

Routine UpdateManager::ReadServerDescription() {
    co_await Request(DescriptionUrl(), 4, 0.3);
    // FindLanguage may end at 0, and the second request then asks for the plain description.
    if (m_language != 0 && IsMissing()) {
        // What was chosen stays stored, for the day on which the server has it.
        co_await FindLanguage();
        co_await Request(DescriptionUrl(), 4, 0.3);
    }
    Helper::Log(DescriptionUrl());
    std::optional<ServerDescription> description;
    if (m_error.empty())
        description = ServerDescription::Read(m_text);
    // Also reached when the request succeeded but its text is no description; m_error is then
    // empty and the general text is used.
    if (!description)
        FailByAnswer(StringTable::STR_97.Get());
    m_server = *description;
    if (m_server.examine)
        Windows().HideUpdateLoadProcess();
}

Routine UpdateManager::Request(std::string address, int attempts, double pause) {
    m_text.clear();
    // Not empty, so that the loop starts. It also stays when the address is empty, and
    // FailByAnswer then reports it as a failed connection.
    m_error = "connect to host";
    for (int attempt = 1; attempt <= attempts && !address.empty() && !m_error.empty(); ++attempt) {
        // Can't hold on the first pass, as text and error were just reset. After a 404 for a
        // chosen language, further tries are spared.
        if (m_language != 0 && IsMissing())
            co_return; // another language takes its place
        // Four attempts at 0.3 seconds make three pauses, 0.9 seconds in all besides the requests.
        if (attempt > 1 && pause > 0)
            co_await Seconds(pause);
        WebRequest request({.address = address});
        co_await request;
        m_error = request.Error();
        if (m_error.empty())
            m_text = request.Text();
        else if (attempts > 1)
            Helper::LogErrorFormat("get web site error:{0}__web.error try time:{1}", address, attempt);
    }
}

// Some answers arrive without an error and say only in their text that the file is absent, so both
// are searched.
bool UpdateManager::IsMissing() const {
    return m_error.find("404") != std::string::npos || m_text.find("is not exists") != std::string::npos;
}

// The first match decides, and the code is 1 in each case; only the text differs. An error that
// matches none is appended to the caller's text.
void UpdateManager::FailByAnswer(const std::string& otherwise) const {
    auto has = [this](std::string_view part) { return m_error.find(part) != std::string::npos; };
    if (has("502"))
        throw Failure{1, StringTable::STR_10.Get()};
    if (has("connect to host"))
        throw Failure{1, StringTable::STR_9.Get()};
    if (has("resolve host"))
        throw Failure{1, StringTable::STR_8.Get()};
    throw Failure{1, otherwise + m_error};
}

} // namespace client
