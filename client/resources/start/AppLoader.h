// What the game loads between the update and its first window: the build's settings, scripts, tables, and a few things
// that stay for the whole run. It also keeps the settings, for client and scripts.
#pragma once

#include <cstdint>
#include <map>
#include <string>
#include <string_view>

#include "client/core/Singleton.h"
#include "engine/bundles/Bundle.h"
#include "engine/graphics/materials/Material.h"
#include "engine/objects/Routine.h"

namespace client {

class AppLoader : public XSingleton<AppLoader> {
    DESCRIBED(AppLoader, Object)

public:
    // --- "developer_config.properties" ---
    static inline int m_gameId = 0;
    static inline std::string PLATFORM_AUTH_URL;
    static inline std::string m_PlatformSpids;
    static inline bool m_useSdk = false;
    static inline bool m_isSimutepay = false;
    static inline int m_chanelId = 0;
    static inline int m_appId = 0;
    static inline std::string m_testinAppid; // of the crash reports
    static inline std::string m_language = "zh-CN";
    static inline std::string m_PayType = "A";
    static inline uint32_t m_YWappId = 0; // of the voice messages
    static inline int m_nCrashVoiceStatus = 1;
    static inline bool m_multiLangVersion = false;

    // --- Addresses of the web gate, which is the folder of PLATFORM_AUTH_URL ---
    static inline std::string m_phpGatePath;
    static inline std::string m_serverXmlPath;
    static inline std::string m_rankSeverXmlPath;
    static inline std::string m_loginLogPath;

    // --- For scripts and later parts of the start ---
    static inline std::string m_defaultSpid;
    static inline float m_payrate = 100;
    static inline bool m_closepay = false;
    static inline std::string m_VeskoAppid = "0";
    static inline std::string fontName;
    static inline bool LoadInitFile1Done = false, LoadInitFile2Done = false, SdkIsPlatform = false, m_IsIOS = false;

    static bool IsEuropean() { return m_language == "EU"; }
    static bool IsChinese() { return m_language == "zh-CN"; }
    static bool IsKorean() { return m_language == "Korean"; }
    static bool IsGangTai() { return m_language == "GangTai"; }

    // --- Steps of the start. The settings come first: the language of the tables depends on them. ---
    static Routine LoadServerCfg();
    // Early where the settings say so, else once the game is loaded.
    static void StartCrashReports();
    // False when there is none. A bundle whose digest is not the manifest's is left out, and fetched at the next start.
    static void LoadLuaAb(Callback<void(bool)> callback);
    static void LoadDBConfig(Callback<void(bool)> callback);
    // Ends when all materials have been asked for and answered.
    static Routine PreloadAsset();
    static void DestroyPrloadAsset() { s_isDestroyPrload = true; }
    static inline bool s_isDestroyPrload = false;

    // The text of a script; scrambled.
    static DataAsset* FindScript(std::string_view name);

    // --- The list of game servers. Both always end with their event or callback. ---
    static Routine LoadServerList();
    static Routine RefreshServerList(bool isShow, std::string account, Callback<void(bool)> callback);

private:
    static void Apply(std::string_view text);
    static void ApplyTableLanguage();
    static Routine RequestServers(std::string account, int serverId);

    static inline std::map<std::string, Ref<DataAsset>, std::less<>> dicLuas;
};

// For the one who gives a material of AppLoader::PreloadAsset its use; none when it can't be had:
//
//     const HearsMaterial g_gray(4007, [](Material* material) { … });
class HearsMaterial {
public:
    using Receiver = void (*)(Material* material);
    HearsMaterial(uint32_t id, Receiver receiver);
};

} // namespace client
