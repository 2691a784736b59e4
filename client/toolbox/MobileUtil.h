// The device, its folders and small files, as the start of the client needs them.
#pragma once

#include <cstdint>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "client/core/Prelude.h"
#include "engine/objects/description/Value.h"

namespace client {

enum class ESceneState { eSceneIdle, eSceneLoading, eSceneLoaded, eSceneDestroy };

class MobileUtil {
public:
    using Bytes = std::vector<uint8_t>;

    // --- Folders, with a slash at the end ---
    static const std::string& DataPath();
    static void SetDataPath(std::string path) { s_dataPath = std::move(path); }
    // What came with the program, in the subfolder MyName if that is set before the first call.
    static const std::string& StreamingAssets();
    static inline std::string MyName;
    // The part of a path from the first "Assets" on, and behind it.
    static std::string GetAssetPath(std::string_view strFilePath);
    static std::string GetSubAssetPath(std::string_view strFilePath);

    // --- Files. Relative paths lie below DataPath; one that leads out of it is refused. False, with a line in the log,
    // when something can't be done. ---
    static bool EnsureFolder(const std::string& path); // of that file
    static std::optional<Bytes> ReadFile(const std::string& fileName);
    static bool WriteStringFile(std::string_view relaPath, std::string_view content);
    // Appends each text as a line.
    static bool WriteStringFile(std::string_view relaPath, const std::vector<std::string>& lines);
    static bool WriteByteFile(std::string_view relaPath, std::span<const uint8_t> bytes);
    // The files in the folder and, if asked, its subfolders; the folder itself stays.
    static void DeleteFiles(const std::string& targetDir, bool delSubDir = false);
    // In KiB, each file rounded down.
    static int64_t GetAllFileSize(const std::string& path);

    // --- Texts, digests and hashes ---
    static Bytes StringToBytes(std::string_view s) { return {s.begin(), s.end()}; }
    static std::string BytesToString(std::span<const uint8_t> b, int index, int count);
    static std::string GenMD5(std::span<const uint8_t> dataToHash);
    static std::optional<std::string> GenFileMD5(const std::string& path);
    static uint32_t sdbm_hash(uint32_t hash, uint8_t c) { return hash * 65599 + c; }
    static int32_t GenCheckSum(std::span<const uint8_t> content);

    // Scripts are stored scrambled. The packer scrambles them with Encode and the key that the boot object gives.
    static Bytes Encode(std::span<const uint8_t> data, uint32_t key);
    static Bytes Decode(std::span<const uint8_t> data, uint32_t key);
    // Into GameByteBuff, from its start.
    static void NewDecode(std::span<const uint8_t> data, uint32_t key);

    // --- The device ---
    static bool NetAvailable();
    static bool IsWifi();
    static void NeverSleep(bool need);
    static std::string MobileInfo();
    // Calls a method of the phone's activity; what it answers is not looked at.
    static void CallAndroidJava(std::string_view methodName, std::vector<Value> args = {});
    // Not measured.
    static int64_t GetAppUsedMem() { return 0; }
    static int64_t GetAvailableSize(std::string_view path) { return 0; }
    static int64_t GetTotalSize(std::string_view path) { return 0; }
    static void Vibrate() {}

    // How far the loading of a scene is, for the whole client.
    static inline ESceneState SceneSate = ESceneState::eSceneIdle;

private:
    static inline std::string s_dataPath;
};

} // namespace client
