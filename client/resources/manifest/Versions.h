// The small texts by which the start-up update compares what is here, what came with the package and what the server
// has.
#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

#include "client/core/Prelude.h"

namespace client {

inline constexpr const char* noVersion = "0.0.0.0";

// "Version.txt". Its lines are taken by their position: package, assets, digest of the manifest, language.
struct AssetVersion {
    std::string apkVersion = noVersion;
    std::string assetVersion = noVersion; // noVersion in a package without assets
    std::string assetChecksum;
    int32_t langFlag = 0;

    // None when lines are missing. What is no version reads as noVersion.
    static std::optional<AssetVersion> Read(std::string_view text);
    std::string Write() const;
};

// 1 when the first is newer, 0 when they are equal. -1 when it is older or they have not as many parts.
int CompareVersion(std::string_view newVersion, std::string_view oldVersion);

// A version of assets for what is published at this moment: newer than all before it, with four parts below 10,000.
std::string VersionOfNow();

// What the resource server announces.
struct ServerDescription {
    AssetVersion version;
    std::string assetRoot; // an address that ends with a slash
    bool updateApk = false;
    bool examine = false; // hides the bar

    // None when the text is something else, such as the page of a hotel's network, or its root is no address of the
    // web.
    static std::optional<ServerDescription> Read(std::string_view text);
};

// A new package of the client.
struct PackageDescription {
    std::string version;
    std::string downloadUrl;

    // None when something is missing, the version is no version or the address none of the web.
    static std::optional<PackageDescription> Read(std::string_view text);
};

// "zip.txt": how many archives the package brings for the first run, and what tells them from those of another package.
struct ArchiveList {
    int count = 0;
    std::string marker;

    static ArchiveList Read(std::string_view text);
};

} // namespace client
