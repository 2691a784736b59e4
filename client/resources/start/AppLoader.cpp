/*
 * Brings in, step by step, what must be there before the first window. LoadServerCfg reads the
 * packaged settings into static members, and later steps build on them: the table language, the
 * crash reports and the addresses of the server list. Script bundles have their digests computed
 * on a worker and are then loaded from the main thread, with a count of outstanding answers. A
 * bundle with a wrong digest is noted through FileHashManager, whose lines make the next start-up
 * update due. Other code registers with HearsMaterial for the materials that PreloadAsset hands
 * out.
 */
#include "client/resources/start/AppLoader.h"

#include <unordered_set>

#include "client/boot/StringTable.h"
#include "client/boot/XSharedPrefs.h"
#include "client/core/ask/Program.h"
#include "client/core/ask/Voice.h"
#include "client/core/Helper.h"
#include "client/core/XEventManager.h"
#include "client/net/ServerParams.h"
#include "client/resources/AssetLoader.h"
#include "client/resources/BuildConfiguration.h"
#include "client/resources/DamagedBundles.h"
#include "client/resources/ResourceFolders.h"
#include "client/resources/ResourceManager.h"
#include "client/resources/update/FileHashManager.h"
#include "client/resources/update/UpdateManager.h"
#include "client/tables/TableLoader.h"
#include "client/toolbox/CoroutineManager.h"
#include "client/toolbox/GlobalData.h"
#include "client/toolbox/MobileUtil.h"
#include "engine/base/Clock.h"
#include "engine/base/ThreadPool.h"
#include "engine/data/Url.h"
#include "engine/phone/CrashReports.h"
#include "engine/phone/Device.h"
#include "engine/web/WebRequest.h"
#include "tables/XCfgLanguage.h"

namespace client {

namespace {

constexpr uint32_t materials[] = {4002, 4004, 4006, 4007, 4008, 4009, 4010, 4011, 4012, 4013, 4014};
constexpr const char* window = "5030";          // of the loading screen
constexpr const char* ownReports = "581139427"; // where crashes go when the key is left empty
constexpr const char* templates[] = {"6025", "6055"};

// Receivers can register while globals are being set up, in an order that isn't fixed between
// source files. A static inside a function exists from the first call on, whichever comes first.
std::map<uint32_t, HearsMaterial::Receiver>& Receivers() {
    static std::map<uint32_t, HearsMaterial::Receiver> receivers;
    return receivers;
}

// Notes what is damaged, so that the next start fetches it.
bool IsWhole(const std::string& bundle, const std::string& digest) {
    std::optional<std::string> here = MobileUtil::GenFileMD5(FindResource(bundle));
    if (here == digest)
        return true;
    // What was found is written, not what should be there, so the line can't pass for a file that
    // was fetched correctly.
    FileHashManager::WriteLine(bundle, here.value_or("missing"));
    return false;
}

[[maybe_unused]] const bool g_notesDamage = [] {
    Bundle::whenFaulty = [](const std::string& path) {
        for (const auto& data : AssetLoader::All()) {
            // Comparing the endings first spares building the full path for names that can't
            // match. IsWhole computes the digest again, so a file that failed to open for another
            // reason leaves no line.
            if (path.ends_with(data->FileName) && path == data->GetAssetPath())
                IsWhole(data->FileName, data->MD5);
        }
    };
    return true;
}();

// What is damaged may still open, and look odd. Each file is looked at once in a run; nobody fetches the package's.
const Answers g_checkBundle(ask::checkBundle, [](const AssetData& bundle) {
    static std::unordered_set<std::string> s_checked;
    std::string path = bundle.GetAssetPath();
    // The path counts as checked before the worker is done, so a second question meanwhile starts
    // no second check.
    if (!path.starts_with(MobileUtil::DataPath()) || !s_checked.insert(path).second)
        return;
    ThreadPool::Run([path, name = bundle.FileName, digest = bundle.MD5] {
        if (MobileUtil::GenFileMD5(path) == digest)
            return;
        RunOnMainThread([path, name, digest] {
            // By now another file may have taken its place; only the one still in use is worth a
            // note.
            if (path == FindResource(name))
                IsWhole(name, digest);
        });
    });
});

const Answers g_script(ask::script, [](std::string_view name) {
    DataAsset* script = AppLoader::FindScript(name);
    return script ? std::optional(script->Bytes()) : std::nullopt;
});

} // namespace

// --- The settings of the build ---

Routine AppLoader::LoadServerCfg() {
    Helper::Log("LoadServerCfg start");
    WebRequest request({.address = "file:" + FindPackaged(BuildConfiguration::fileName)});
    co_await request;
    // Without the file the members keep their defaults, and neither voice nor crash reports start
    // here.
    if (!request.Error().empty()) {
        Helper::LogError("LoadServerCfg get local config error : " + request.Error());
        co_return;
    }
    Apply(request.Text());
    // After Apply, which sets both this status and the key that StartCrashReports passes on.
    if (m_nCrashVoiceStatus != 0) {
        ask::startVoice();
        StartCrashReports();
    }
    Helper::Log("LoadServerConfig end");
}

void AppLoader::StartCrashReports() {
    CrashReports::SetDebug(false);
    CrashReports::Start(m_testinAppid);
    CrashReports::CatchExceptions();
}

void AppLoader::Apply(std::string_view text) {
    BuildConfiguration file(text);
    // The present value goes in as the fallback, so a missing key leaves the member as it was.
    m_gameId = static_cast<int>(file.Number("tolvane_id", m_gameId));
    PLATFORM_AUTH_URL = file.Text("PLATFORM_AUTH_URL");
    m_PlatformSpids = file.Text("tolvane_spid");
    // One number for two flags: 0 sets neither, 1 only m_useSdk, 2 both.
    int64_t sdk = file.Number("USE_SDK", 0);
    m_useSdk = sdk != 0;
    m_isSimutepay = sdk > 1;
    m_chanelId = static_cast<int>(file.Number("PLATFORM_Channel", m_chanelId));
    m_appId = static_cast<int>(file.Number("PLATFORM_APPID", m_appId));
    std::optional<std::string> reports = file.Find("TESTIN_KEY");
    // A key that is missing altogether gives an empty id; only one that is there without a value
    // gives ownReports.
    m_testinAppid = reports && reports->empty() ? ownReports : reports.value_or("");
    m_PayType = file.Find("PAY_CONFIG_TYPE").value_or(m_PayType);
    m_YWappId = static_cast<uint32_t>(file.Number("voice_appid", m_YWappId));
    m_nCrashVoiceStatus = static_cast<int>(file.Number("IS_INIT_CRASH_VOICE", m_nCrashVoiceStatus));
    m_multiLangVersion = file.Number("multi_lang", 0) != 0;
    m_language = file.Find("LANGUAGE").value_or(m_language);
    GlobalData::G_Language = m_language;
    if (m_language == "EU") {
        // A stored choice counts only in a build of several languages. Any other build resets it
        // to English at each start.
        bool isChosen = m_multiLangVersion && XSharedPrefs::HasKey("GameLang");
        if (!isChosen)
            XSharedPrefs::SetInt("GameLang", static_cast<int>(Language::English));
        MutilLanStringTable::SwitchLang();
    }
    m_phpGatePath = file.Gate();
    // The three addresses below then keep what they held.
    if (m_phpGatePath.empty())
        return;
    m_serverXmlPath = m_phpGatePath + "vkrt_serverlist.php";
    m_rankSeverXmlPath = m_phpGatePath + "rank.php";
    m_loginLogPath = m_phpGatePath + "loginlog/loginstate.php";
}

// --- Scripts ---

DataAsset* AppLoader::FindScript(std::string_view name) {
    auto found = dicLuas.find(name);
    return found == dicLuas.end() ? nullptr : found->second.Get();
}

void AppLoader::LoadLuaAb(Callback<void(bool)> callback) {
    struct Script {
        std::string bundle;
        std::string digest; // that it should have
        bool isRight = false;
    };
    // Filled here, marked by the worker, then read on the main thread: each has the list only
    // after the one before is done with it, so it needs no lock.
    auto scripts = std::make_shared<std::vector<Script>>();
    for (const auto& data : AssetLoader::All()) {
        if (data->xType == AssetFilePrx::xLuas)
            scripts->push_back({data->FileName, data->MD5});
    }
    // Emptied before loading, since emplace below wouldn't replace the scripts of an earlier call.
    dicLuas.clear();
    auto load = [scripts, callback, start = Clock::Milliseconds()] {
        std::erase_if(*scripts, [](const Script& script) { return !script.isRight; });
        if (scripts->empty())
            return callback(false);
        // Complete before the first request, because a refused one is answered within the loop.
        // With three bundles it falls 3, 2, 1, 0, and the last answer calls back.
        auto left = std::make_shared<size_t>(scripts->size());
        for (const Script& script : *scripts) {
            auto arrived = [left, callback, start](std::vector<Object*> objects) {
                for (Object* object : objects) {
                    if (auto* text = dynamic_cast<DataAsset*>(object))
                        dicLuas.emplace(text->name, text); // of two with one name the first stays
                }
                if (--*left > 0)
                    return;
                Helper::LogFormat("LoadLuaAb time{0}", Clock::Milliseconds() - start);
                // One script is enough for a true, even when other bundles brought nothing.
                callback(!dicLuas.empty());
            };
            // Otherwise this bundle would never be counted off and the callback never come.
            if (!ResourceManager::LoadObjectsAsync(script.bundle, arrived))
                arrived({});
        }
    };
    ThreadPool::Run(
        [scripts, load] {
            for (Script& script : *scripts) {
                script.isRight = IsWhole(script.bundle, script.digest);
                if (!script.isRight)
                    Helper::LogErrorFormat("{0} has another digest than it should and doesn't run", script.bundle);
            }
            RunOnMainThread(load);
        },
        [callback](const std::string&) { RunOnMainThread([callback] { callback(false); }); });
}

// --- Tables ---

void AppLoader::LoadDBConfig(Callback<void(bool)> callback) {
    auto arrived = [callback](std::vector<Object*> objects) {
        std::vector<TableBlob> blobs;
        for (Object* object : objects) {
            if (auto* table = dynamic_cast<DataAsset*>(object))
                blobs.push_back({table->name, table->Bytes(), table->Memory()});
        }
        CoroutineManager::StartCoroutine(LoadTables(std::move(blobs), [callback](bool isLoaded) {
            // The caller goes first, so during its callback m_language still holds the language of
            // the settings.
            callback(isLoaded);
            if (isLoaded)
                ApplyTableLanguage();
        }));
    };
    if (!ResourceManager::LoadObjectsAsync(AssetFilePrx::xAssetText, arrived))
        arrived({});
}

void AppLoader::ApplyTableLanguage() {
    if (!m_multiLangVersion || !XSharedPrefs::HasKey("GameLang"))
        return;
    // An id the table doesn't know leaves both copies of the language as they were.
    if (const XCfgLanguage* language = XCfgLanguageMgr::SP().GetConfig(XSharedPrefs::GetInt("GameLang")))
        GlobalData::G_Language = m_language = language->m_language();
}

// --- What stays ---

HearsMaterial::HearsMaterial(uint32_t id, Receiver receiver) {
    Receivers().emplace(id, receiver);
}

Routine AppLoader::PreloadAsset() {
    int64_t start = Clock::Milliseconds();
    auto left = std::make_shared<size_t>(std::size(materials));
    for (uint32_t id : materials) {
        auto arrived = [id, left](Object* material) {
            // A material nobody registered for is counted off too, or the wait below would never
            // end.
            auto receiver = Receivers().find(id);
            if (receiver != Receivers().end())
                receiver->second(dynamic_cast<Material*>(material));
            --*left;
        };
        if (!ResourceManager::LoadObjectAsync(AssetFilePrx::xMaterial + std::to_string(id), arrived,
                                              AssetLoadType::ALT_FOREVER))
            arrived(nullptr); // refused ones are never answered
    }
    // These have no callback and aren't counted, so the routine can end before they are loaded.
    ResourceManager::LoadTemplateAsync(AssetFilePrx::xUipanel + window, {}, AssetLoadType::ALT_REF);
    for (const char* id : templates)
        ResourceManager::LoadTemplateAsync(AssetFilePrx::xTemplate + id, {}, AssetLoadType::ALT_FOREVER);
    co_await Until([left] { return *left == 0; });
    Helper::LogFormat("Load PreloadAsset ,time {0}", Clock::Milliseconds() - start);
}

// --- The list of servers ---

Routine AppLoader::RequestServers(std::string account, int serverId) {
    const UpdateManager* update = UpdateManager::Instance();
    // The values are escaped, since an & in an account name would otherwise start a new parameter.
    std::string address = m_serverXmlPath + "?spid=" + EscapeUrl(m_PlatformSpids) +
                          "&serverid=" + std::to_string(serverId) + "&account=" + EscapeUrl(account) +
                          "&version=" + EscapeUrl(update ? update->internalApkVersion() : "");
    Helper::LogFormat("the url is {0}", address);
    WebRequest request({.address = address, .headers = {{"Accept-Language", m_language}}});
    co_await request;
    // A failure ends here in the log, so the callers go on to their event or callback, with the
    // list as it was.
    if (!request.Error().empty())
        Helper::LogError(request.Error());
    else
        ServerList::Read(request.Text());
}

Routine AppLoader::LoadServerList() {
    const char* lastServer = XSharedPrefs::HasKey("OrgServerId") ? "OrgServerId" : "ServerId";
    co_await RequestServers(XSharedPrefs::GetString("AccountName"), XSharedPrefs::GetInt(lastServer));
    SendEvent(EEvent::ServerList_LastAccount_Loaded);
}

Routine AppLoader::RefreshServerList(bool isShow, std::string account, Callback<void(bool)> callback) {
    // -1 stands where LoadServerList sends the last server. The account comes by value, as a
    // reference might not outlive the wait.
    co_await RequestServers(account.empty() ? XSharedPrefs::GetString("AccountName") : account, -1);
    callback(isShow);
}

DESCRIBE(AppLoader) {
    METHOD(Sp);
    FIELD(m_gameId);
    FIELD(PLATFORM_AUTH_URL);
    FIELD(m_PlatformSpids);
    FIELD(m_useSdk);
    FIELD(m_isSimutepay);
    FIELD(m_chanelId);
    FIELD(m_appId);
    FIELD(m_testinAppid);
    FIELD(m_YWappId);
    FIELD(m_language);
    FIELD(m_PayType);
    FIELD(m_nCrashVoiceStatus);
    FIELD(m_multiLangVersion);
    FIELD(m_phpGatePath);
    FIELD(m_serverXmlPath);
    FIELD(m_rankSeverXmlPath);
    FIELD(m_loginLogPath);
    FIELD(m_defaultSpid);
    FIELD(m_payrate);
    FIELD(m_closepay);
    FIELD(m_VeskoAppid);
    FIELD(fontName);
    FIELD(LoadInitFile1Done);
    FIELD(LoadInitFile2Done);
    FIELD(SdkIsPlatform);
    FIELD(m_IsIOS);
    // Read-only, since LoadLuaAb alone clears and fills it.
    FIELD(dicLuas).readOnly = true;
    METHOD(LoadServerList);
    METHOD(RefreshServerList);
    METHOD(IsChinese);
    METHOD(IsKorean);
    METHOD(IsGangTai);
}

} // namespace client
