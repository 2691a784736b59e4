/*
 * Reads version texts, wraps the engine's AES, MD5 and Base64, picks a quality level from the
 * device's data and gathers errors from the log. The classes don't depend on each other. Only
 * MyExpception keeps something between calls: OnLogCallback adds to its list of errors and hands
 * each new one to NewErrorEvent.
 */
#include "client/boot/helpers/BootUtils.h"

#include <algorithm>

#include "client/core/Helper.h"
#include "client/core/helpers/StringUtil.h"
#include "client/core/Log.h"
#include "client/core/text/UnetUtil.h"
#include "engine/data/Base64.h"
#include "engine/data/Cipher.h"
#include "engine/data/Digest.h"
#include "engine/graphics/Quality.h"
#include "engine/phone/Device.h"

namespace client {

VersionString VersionString::CreateVersion(std::string_view verStr) {
    std::vector<std::string> parts = StringUtil::split(verStr, ".");
    if (parts.size() != 4)
        Helper::Log("Error Version Format : " + std::string(verStr));
    // The size is tested first, since begin() + 4 would lead outside a shorter list. "1.0.12"
    // throws here, while "1.0.12.231.5" is logged above and then read as 1.0.12.231.
    if (parts.size() < 4 || std::ranges::any_of(parts.begin(), parts.begin() + 4, &std::string::empty))
        throw std::invalid_argument("a version needs four numbers");
    return {UnetUtil::toInt(parts[0]), UnetUtil::toInt(parts[1]), UnetUtil::toInt(parts[2]), UnetUtil::toInt(parts[3])};
}

std::optional<LCryptographHelper::Bytes> LCryptographHelper::Encrypt(std::span<const uint8_t> PlainBytes,
                                                                     std::string_view Key, std::string_view IV) {
    return EncryptAes(PlainBytes, Key, IV);
}

std::optional<LCryptographHelper::Bytes> LCryptographHelper::Decrypt(std::span<const uint8_t> encryptedBytes,
                                                                     std::string_view Key, std::string_view IV) {
    return DecryptAes(encryptedBytes, Key, IV);
}

std::string LCryptographHelper::Md5String(std::string_view source) {
    return Md5Bytes({reinterpret_cast<const uint8_t*>(source.data()), source.size()});
}

std::string LCryptographHelper::Md5Bytes(std::span<const uint8_t> inputs) {
    // Goes through the digest two hex digits at a time, one pair for each byte: "05" gives "5",
    // "00" gives "0" and "a0" stays. The bytes can't be told apart afterwards, as 01 12 and 11 02
    // both give "112", so compare the result only with texts made in the same way.
    std::string digits = Md5BytesTo32(inputs), result;
    for (size_t i = 0; i < digits.size(); i += 2)
        result += digits[i] == '0' ? digits.substr(i + 1, 1) : digits.substr(i, 2);
    return result;
}

std::string LCryptographHelper::Md5BytesTo32(std::span<const uint8_t> inputs) {
    return Md5(inputs);
}

std::string LCryptographHelper::CrypfString(std::string_view source, std::string_view) {
    std::string text = ToBase64(source);
    // "a" becomes "YQ==" and then "YQ". Whoever decodes it must first turn `-` back into `/` and
    // fill up with `=` to a multiple of four.
    std::erase(text, '=');
    std::ranges::replace(text, '/', '-');
    return text;
}

void MachineInfo::AutoChooseQualityLevel() {
    const Device& device = TheDevice();
    int level = 0;
    // The ranges overlap, so the highest shader level has to be tested first. Level 30 with memory
    // of 100 gives 3, with 99 it gives 2; level 11 with 512 gives 2, with 511 it gives 1. Below 11
    // the quality stays 0.
    if (device.shaderLevel >= 30)
        level = device.graphicsMemory > 99 ? 3 : 2;
    else if (device.shaderLevel >= 21)
        level = 4;
    else if (device.shaderLevel >= 11)
        level = device.graphicsMemory > 511 ? 2 : 1;
    Helper::LogFormat("AutoChooseQualityLevel, level:{0}, SystemInfo:\r\n{1}", level, DumpSystemInfo());
    Quality::SetLevel(level);
}

std::string MachineInfo::DumpSystemInfo() {
    std::string text;
    for (const auto& [name, value] : TheDevice().List())
        text += name + ": " + value + "\n";
    return text;
}

void MyExpception::OnLogCallback(std::string_view condition, std::string_view stackTrace, LogKind type) {
    std::string message = StringUtil::trimHtmlBlank(condition), stack = StringUtil::trimHtmlBlank(stackTrace);
    bool isError = type == LogKind::Error || type == LogKind::Assertion || type == LogKind::Exception;
    // An error is dropped only when both texts are empty after trimming; one of them is enough to
    // keep it.
    if (!isError || (message.empty() && stack.empty()))
        return;
    const char* name = type == LogKind::Error ? "Error" : type == LogKind::Assertion ? "Assert" : "Exception";
    s_errList.push_back(FormatText("type: {0}, condition: {1}, tmplog:{2}, stackTrace: {3}", name, message, "", stack));
    // The handler gets a reference into the list, which may move its strings when it grows. A
    // handler that wants the text for later must copy it.
    if (NewErrorEvent)
        NewErrorEvent(s_errList.back());
}

std::string MyExpception::GetFramesDesc(int start, int count) {
    std::vector<std::string> frames = StringUtil::split(Log::GetStacksInfo(), "\n");
    std::string text;
    // A negative start is raised to 0, but the end is still counted from the start as given: -1
    // and 3 give frames 0 and 1. Frames behind the last are left out, so the text may be empty.
    for (int i = std::max(start, 0); i < start + count && i < static_cast<int>(frames.size()); ++i)
        text += frames[static_cast<size_t>(i)] + " ";
    return text;
}

} // namespace client
