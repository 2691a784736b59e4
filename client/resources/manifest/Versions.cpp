/*
 * Reads, writes and compares the short texts that describe releases. Each Read takes a whole text
 * apart: the two XML descriptions are refused altogether when the address or the version they
 * hinge on is unusable, while AssetVersion and ArchiveList put defaults in the place of single bad
 * values. The versions that come out go to CompareVersion, which works part by part and, like the
 * readers, relies on IsVersion for what counts as a version.
 */
#include "client/resources/manifest/Versions.h"

#include <algorithm>
#include <vector>

#include "client/core/Helper.h"
#include "engine/base/Clock.h"
#include "engine/base/FormatText.h"
#include "engine/base/Numbers.h"
#include "engine/base/TextParts.h"
#include "engine/data/Url.h"
#include "engine/data/Xml.h"

namespace client {

namespace {

// What stands between the first and the second colon.
std::string ValueOf(std::string_view line) {
    std::vector<std::string_view> parts = SplitAt(line, ":");
    return parts.size() > 1 ? std::string(parts[1]) : "";
}

bool IsVersion(std::string_view text) {
    std::vector<std::string_view> parts = SplitAt(text, ".");
    return std::all_of(parts.begin(), parts.end(),
                       [](std::string_view part) { return ParseNumber<uint32_t>(part).has_value(); });
}

// A damaged one would be older than every other for ever.
std::string ReadVersion(std::string_view line) {
    // CompareVersion answers -1 whenever either side is no version, so with a damaged version of
    // its own the client would never see an update as newer.
    std::string text = ValueOf(line);
    return IsVersion(text) ? text : noVersion;
}

bool IsOfWeb(std::string_view address) {
    return address.starts_with("http://") || address.starts_with("https://");
}

} // namespace

std::optional<AssetVersion> AssetVersion::Read(std::string_view text) {
    std::vector<std::string_view> lines = SplitAt(text, "\r\n");
    // Empty lines go before the positions count, or a blank one would shift all that follow.
    std::erase_if(lines, [](std::string_view line) { return line.empty(); });
    if (lines.size() < 3)
        return std::nullopt;
    return AssetVersion{ReadVersion(lines[0]), ReadVersion(lines[1]), ValueOf(lines[2]),
                        lines.size() < 4 ? 0 : ParseNumber<int32_t>(ValueOf(lines[3])).value_or(0)};
}

std::string AssetVersion::Write() const {
    // Read goes by position, so the order here must stay the same as there; the labels before the
    // colons are never compared.
    return "apkVersion:" + apkVersion + "\r\nassetVersion:" + assetVersion + "\r\nassetChecksum:" + assetChecksum +
           "\r\nLangFlag:" + std::to_string(langFlag) + "\r\n";
}

int CompareVersion(std::string_view newVersion, std::string_view oldVersion) {
    std::vector<std::string_view> now = SplitAt(newVersion, "."), before = SplitAt(oldVersion, ".");
    // Also when the arguments are swapped: "1.2" against "1.2.0" gives -1 both ways. The check is
    // what lets the loop below dereference each parsed part.
    if (now.size() != before.size() || !IsVersion(newVersion) || !IsVersion(oldVersion))
        return -1;
    for (size_t i = 0; i < now.size(); ++i) {
        // Numbers, not text: for 1.10.0 against 1.9.5 the second parts decide, 10 > 9 gives 1, and
        // the third aren't looked at.
        uint32_t a = *ParseNumber<uint32_t>(now[i]), b = *ParseNumber<uint32_t>(before[i]);
        if (a != b)
            return a > b ? 1 : -1;
    }
    return 0;
}

std::string VersionOfNow() {
    constexpr int64_t ticksOfHundredth = Clock::ticksPerSecond / 100;
    constexpr int64_t secondsOfDay = 24 * 60 * 60;
    constexpr int64_t firstDay = 18'262; // 2020-01-01
    // 1461 days after firstDay, at 12:34:56.78 UTC, this comes to 1.1461.754.5678: the day, minute
    // 12 * 60 + 34 of it, and 56.78 seconds as hundredths within the minute.
    int64_t hundredths = (Clock::UtcTicks() - Clock::unixEpochTicks) / ticksOfHundredth;
    int64_t seconds = hundredths / 100;
    return FormatText("1.{0}.{1}.{2}", seconds / secondsOfDay - firstDay, seconds % secondsOfDay / 60,
                      hundredths % 6000);
}

std::optional<ServerDescription> ServerDescription::Read(std::string_view text) {
    std::optional<XmlElement> root = ReadXml(text);
    if (!root)
        return std::nullopt;
    ServerDescription description;
    description.version.assetVersion.clear();
    for (const XmlElement& group : root->children) {
        for (const XmlElement& setting : group.children) {
            if (setting.name == "AssetRoot")
                description.assetRoot = setting.text + (setting.text.ends_with('/') ? "" : "/");
            else if (setting.name == "apkVersion")
                description.version.apkVersion = setting.text;
            else if (setting.name == "assetVersion")
                description.version.assetVersion = setting.text;
            else if (setting.name == "assetChecksum")
                description.version.assetChecksum = setting.text;
            else if (setting.name == "LangFlag")
                description.version.langFlag = ParseNumber<int32_t>(setting.text).value_or(0);
            else if (setting.name == "updateApk")
                description.updateApk = setting.text == "1";
            else if (setting.name == "examine")
                description.examine = setting.text == "1";
        }
    }
    if (!IsOfWeb(description.assetRoot) || !IsVersion(description.version.assetVersion))
        return std::nullopt;
    return description;
}

std::optional<PackageDescription> PackageDescription::Read(std::string_view text) {
    std::optional<XmlElement> root = ReadXml(text);
    if (!root)
        return std::nullopt;
    PackageDescription package;
    for (const XmlElement& setting : root->children) {
        if (setting.name == "version")
            package.version = setting.text;
        else if (setting.name == "download_url")
            package.downloadUrl = UnescapeUrl(setting.text);
    }
    return IsVersion(package.version) && IsOfWeb(package.downloadUrl) ? std::optional(package) : std::nullopt;
}

ArchiveList ArchiveList::Read(std::string_view text) {
    // A line break at the end would become part of the marker.
    while (text.ends_with('\n') || text.ends_with('\r'))
        text.remove_suffix(1);
    std::vector<std::string_view> parts = SplitAt(text, "|");
    if (parts.size() != 2)
        return {};
    std::optional<int> count = ParseNumber<int>(parts[0]);
    if (!count)
        Helper::LogErrorFormat("ex:the number of archives is no number: {0}", parts[0]);
    return {count.value_or(0), std::string(parts[1])};
}

} // namespace client
