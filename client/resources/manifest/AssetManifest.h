// The asset manifest "wwwResource.bytes": every bundle of one version with its size and digest, and the bundles that
// it needs. The loader builds its table from it, the update decides by it what to fetch.
#pragma once

#include <functional>
#include <map>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

#include "client/resources/manifest/FileHelper.h"

namespace client {

inline constexpr const char* manifestName = "wwwResource.bytes";

// --- The records of the file, in their order: a file header, then for each type its header, and for each asset of
// the type its header and those of the bundles it needs. Texts stand in the source. ---

struct FileHeader {
    static constexpr std::string_view expectedName = "AssetBundles";

    std::string_view name;
    int32_t size = 0;
    int32_t typeCount = 0;

    void Save(std::vector<uint8_t>& stream) const;
    void Load(ByteSource& stream);
};

struct TypeHeader {
    std::string_view name;
    int32_t size = 0;
    int32_t assetCount = 0;

    void Save(std::vector<uint8_t>& stream) const;
    void Load(ByteSource& stream);
};

struct AssetHeader {
    std::string_view fileName;
    std::string_view objName;
    int32_t size = 0;
    int32_t totalSize = 0; // with all that it needs
    std::string_view md5;
    int32_t depCount = 0;

    void Save(std::vector<uint8_t>& stream) const;
    void Load(ByteSource& stream);
};

struct DepHeader {
    std::string_view fileName;
    std::string_view objName;
    int32_t size = 0;
    std::string_view md5;

    void Save(std::vector<uint8_t>& stream) const;
    void Load(ByteSource& stream);
};

// Goes through a manifest. Assets with a name that leads out of the resource folder are left out with an error line.
class ManifestReader {
public:
    std::function<void(const TypeHeader& type, const AssetHeader& asset)> onAsset;
    std::function<void(const DepHeader& dependency)> onDependency; // of the asset before it

    // False, with an error line, when the manifest is damaged; what stood before the damage has been told.
    bool Read(ByteSource stream) const;
};

// --- The update's view ---

struct AssetItem {
    std::string AssetName; // relative to the resource root
    int32_t AssetSize = 0;
    std::string AssetMd5;
};

// In the order of first appearance; the first of equal names counts.
class AssetItems {
public:
    void Add(std::string_view name, int32_t size, std::string_view md5);
    const AssetItem* Find(std::string_view name) const;
    const std::vector<AssetItem>& All() const { return m_items; }

private:
    std::vector<AssetItem> m_items;
    struct Hash {
        using is_transparent = void;
        size_t operator()(std::string_view name) const { return std::hash<std::string_view>()(name); }
    };
    std::unordered_map<std::string, size_t, Hash, std::equal_to<>> m_byName;
};

// False when the manifest is damaged; the items then hold what could be read.
bool ReadAssetBytes(std::span<const uint8_t> bytes, AssetItems& items);

struct UpdateList {
    std::vector<AssetItem> download;
    std::vector<std::string> unusedShared; // names of files in "shared/" that no bundle needs any more
};

// What to fetch and to delete to get from the local version to the server's. The download record holds the digests of
// what has been fetched since; the shared files are the names directly in the folder "shared".
UpdateList DiffManifests(const AssetItems& server, const AssetItems& local,
                         const std::map<std::string, std::string>& downloadRecord,
                         const std::vector<std::string>& sharedFiles);

// --- Writing, for the packer ---

struct ManifestEntry {
    std::string type;
    std::string fileName;
    std::string objName;
    int32_t size = 0;
    std::string md5;
    std::vector<std::string> needs; // file names of other entries
};

std::vector<uint8_t> WriteManifest(const std::vector<ManifestEntry>& entries);

} // namespace client
