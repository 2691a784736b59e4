#include "client/toolbox/MobileUtil.h"

#include <algorithm>
#include <array>
#include <cstring>

#include "client/core/data/GameByteBuff.h"
#include "client/core/Helper.h"
#include "engine/data/Digest.h"
#include "engine/files/Files.h"
#include "engine/files/Folders.h"
#include "engine/graphics/Display.h"
#include "engine/objects/Frame.h"
#include "engine/phone/Device.h"
#include "engine/phone/Phone.h"

namespace client {

const std::string& MobileUtil::DataPath() {
    if (s_dataPath.empty())
        s_dataPath = Folders::Data() + "/Data/";
    return s_dataPath;
}

const std::string& MobileUtil::StreamingAssets() {
    static const std::string path = Folders::Assets() + "/" + (MyName.empty() ? "" : MyName + "/");
    return path;
}

std::string MobileUtil::GetAssetPath(std::string_view strFilePath) {
    size_t start = strFilePath.find("Assets");
    return start == std::string_view::npos ? "" : std::string(strFilePath.substr(start));
}

std::string MobileUtil::GetSubAssetPath(std::string_view strFilePath) {
    constexpr size_t behind = std::string_view("Assets/").size();
    std::string path = GetAssetPath(strFilePath);
    return path.size() < behind ? "" : path.substr(behind);
}

namespace {

// None, with an error line, when the path leads out of the data folder.
std::optional<std::string> InDataPath(std::string_view relaPath) {
    std::optional<std::string> path = Folders::Inside(MobileUtil::DataPath(), relaPath);
    if (!path)
        LogError("{} lies outside the data folder", relaPath);
    return path;
}

} // namespace

bool MobileUtil::EnsureFolder(const std::string& path) {
    size_t end = path.find_last_of('/') + 1;
    return end == 0 || Files::MakeFolder(path.substr(0, end));
}

std::optional<MobileUtil::Bytes> MobileUtil::ReadFile(const std::string& fileName) {
    return Files::Read(fileName);
}

bool MobileUtil::WriteStringFile(std::string_view relaPath, std::string_view content) {
    std::optional<std::string> path = InDataPath(relaPath);
    return path && Files::Write(*path, content);
}

bool MobileUtil::WriteStringFile(std::string_view relaPath, const std::vector<std::string>& lines) {
    std::string text;
    for (const std::string& line : lines)
        text += line + "\n";
    std::optional<std::string> path = InDataPath(relaPath);
    return path && Files::Append(*path, text);
}

bool MobileUtil::WriteByteFile(std::string_view relaPath, std::span<const uint8_t> bytes) {
    std::optional<std::string> path = InDataPath(relaPath);
    return path && Files::Write(*path, bytes);
}

void MobileUtil::DeleteFiles(const std::string& targetDir, bool delSubDir) {
    for (const std::string& file : Files::List(targetDir))
        Files::Delete(targetDir + "/" + file);
    if (!delSubDir)
        return;
    for (const std::string& folder : Files::ListFolders(targetDir))
        Files::Delete(targetDir + "/" + folder);
}

int64_t MobileUtil::GetAllFileSize(const std::string& path) {
    int64_t size = 0;
    for (const std::string& file : Files::List(path))
        size += static_cast<int64_t>(Files::Size(path + "/" + file).value_or(0) / 1024);
    for (const std::string& folder : Files::ListFolders(path))
        size += GetAllFileSize(path + "/" + folder);
    return size;
}

std::string MobileUtil::BytesToString(std::span<const uint8_t> b, int index, int count) {
    size_t start = std::min(static_cast<size_t>(std::max(index, 0)), b.size());
    std::span<const uint8_t> part =
        b.subspan(start, std::min(static_cast<size_t>(std::max(count, 0)), b.size() - start));
    return {part.begin(), part.end()};
}

std::string MobileUtil::GenMD5(std::span<const uint8_t> dataToHash) {
    return Md5(dataToHash);
}

std::optional<std::string> MobileUtil::GenFileMD5(const std::string& path) {
    std::optional<Bytes> bytes = ReadFile(path);
    return bytes ? std::optional(Md5(*bytes)) : std::nullopt;
}

int32_t MobileUtil::GenCheckSum(std::span<const uint8_t> content) {
    uint32_t hash = 0;
    for (uint8_t byte : content)
        hash = sdbm_hash(hash, byte);
    return static_cast<int32_t>(hash & 0x7FFFFFFF);
}

// --- The scrambling of scripts. All numbers are arbitrary, but scripts that are out depend on them. ---

namespace {

constexpr std::array<uint32_t, 256> MakeScrambleTable() {
    std::array<uint32_t, 256> table{};
    uint32_t state = 0x0051C2A7;
    auto next = [&state] { return (state = state * 69069 + 40503) >> 8 & 0xFFFF; };
    for (uint32_t& entry : table) {
        uint32_t high = next();
        entry = high << 16 | next();
    }
    return table;
}

constexpr std::array<uint32_t, 256> scrambleTable = MakeScrambleTable();

// Word by word; the last one to three bytes stay as they are.
MobileUtil::Bytes Scramble(std::span<const uint8_t> data, uint32_t key, bool isPlain) {
    MobileUtil::Bytes result(data.begin(), data.end());
    uint32_t running = 0xA3D95E17;
    for (size_t at = 0; at + 4 <= result.size(); at += 4) {
        uint32_t word;
        std::memcpy(&word, &result[at], 4);
        running += scrambleTable[key & 0xFF];
        uint32_t other = word ^ (running + key);
        std::memcpy(&result[at], &other, 4);
        key = key >> 11 | ((~key << 21) + 0x13600000);
        running = running * 33 + (isPlain ? word : other) + 5;
    }
    return result;
}

} // namespace

MobileUtil::Bytes MobileUtil::Encode(std::span<const uint8_t> data, uint32_t key) {
    return Scramble(data, key, true);
}

MobileUtil::Bytes MobileUtil::Decode(std::span<const uint8_t> data, uint32_t key) {
    return Scramble(data, key, false);
}

void MobileUtil::NewDecode(std::span<const uint8_t> data, uint32_t key) {
    GameByteBuff::Reset();
    if (!GameByteBuff::Exists())
        return;
    GameByteBuff::SureMemory(static_cast<int>(data.size()));
    std::ranges::copy(Decode(data, key), GameByteBuff::Data().begin());
}

// --- The device ---

bool MobileUtil::NetAvailable() {
    return TheDevice().network != Network::None;
}

bool MobileUtil::IsWifi() {
    return TheDevice().network == Network::Local;
}

void MobileUtil::NeverSleep(bool need) {
    Display::SetKeepAwake(need);
}

std::string MobileUtil::MobileInfo() {
    const Device& device = TheDevice();
    // The log must not tell who the player is, only whether two logs come from one device.
    std::string deviceHash = Md5(device.uniqueId).substr(0, 8);
    return "DumpApplication\n" + FormatText("  platform: {0}\n", Value(device.kind).ToText()) +
           FormatText("  dataPath: {0}\n", Folders::Package()) +
           FormatText("  persistentDataPath: {0}\n", Folders::Data()) +
           FormatText("  temporaryCachePath: {0}\n", Folders::Cache()) +
           FormatText("  targetFrameRate: {0}\n", Frame::TargetRate()) +
           FormatText("  screen aspect: {0}-{1}\n", Display::Width(), Display::Height()) +
           FormatText("  encoding: {0}\n", "utf-8") + FormatText("  CPU核数 : {0}\n", device.processors) +
           FormatText("  CPU型号 : {0}\n", device.processor) + FormatText("  设备ID  : {0}\n", deviceHash) +
           FormatText("  操作系统: {0}\n", device.system) + FormatText("  内存容量: {0}\n", device.memory) +
           FormatText("  显存容量: {0}\n", device.graphicsMemory) + FormatText("  显卡设备: {0}\n", device.graphics);
}

void MobileUtil::CallAndroidJava(std::string_view methodName, std::vector<Value> args) {
    Helper::Log("CallAndroidJava" + std::string(methodName));
    PhoneAnswer answer = Phone::Call(methodName, std::move(args));
    if (answer.Failed())
        Helper::LogError(answer.error);
}

DESCRIBE_ENUM(ESceneState) {
    MEMBER(eSceneIdle);
    MEMBER(eSceneLoading);
    MEMBER(eSceneLoaded);
    MEMBER(eSceneDestroy);
}

} // namespace client
