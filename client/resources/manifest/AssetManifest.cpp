#include "client/resources/manifest/AssetManifest.h"

#include <algorithm>
#include <set>

#include "client/core/Helper.h"

namespace client {

void FileHeader::Save(std::vector<uint8_t>& stream) const {
    FileHelper::WriteString(stream, name);
    FileHelper::WriteInt(stream, size);
    FileHelper::WriteInt(stream, typeCount);
}

void FileHeader::Load(ByteSource& stream) {
    name = FileHelper::ReadString(stream);
    size = FileHelper::ReadInt(stream);
    typeCount = FileHelper::ReadInt(stream);
}

void TypeHeader::Save(std::vector<uint8_t>& stream) const {
    FileHelper::WriteString(stream, name);
    FileHelper::WriteInt(stream, size);
    FileHelper::WriteInt(stream, assetCount);
}

void TypeHeader::Load(ByteSource& stream) {
    name = FileHelper::ReadString(stream);
    size = FileHelper::ReadInt(stream);
    assetCount = FileHelper::ReadInt(stream);
}

void AssetHeader::Save(std::vector<uint8_t>& stream) const {
    FileHelper::WriteString(stream, fileName);
    FileHelper::WriteString(stream, objName);
    FileHelper::WriteInt(stream, size);
    FileHelper::WriteInt(stream, totalSize);
    FileHelper::WriteString(stream, md5);
    FileHelper::WriteInt(stream, depCount);
}

void AssetHeader::Load(ByteSource& stream) {
    fileName = FileHelper::ReadString(stream);
    objName = FileHelper::ReadString(stream);
    size = FileHelper::ReadInt(stream);
    totalSize = FileHelper::ReadInt(stream);
    md5 = FileHelper::ReadString(stream);
    depCount = FileHelper::ReadInt(stream);
}

void DepHeader::Save(std::vector<uint8_t>& stream) const {
    FileHelper::WriteString(stream, fileName);
    FileHelper::WriteString(stream, objName);
    FileHelper::WriteInt(stream, size);
    FileHelper::WriteString(stream, md5);
}

void DepHeader::Load(ByteSource& stream) {
    fileName = FileHelper::ReadString(stream);
    objName = FileHelper::ReadString(stream);
    size = FileHelper::ReadInt(stream);
    md5 = FileHelper::ReadString(stream);
}

namespace {

// A name below the resource root: never absolute, never climbing out.
bool StaysInside(std::string_view name) {
    if (name.starts_with('/') || name.find('\\') != std::string_view::npos || name.find(':') != std::string_view::npos)
        return false;
    for (size_t begin = 0; begin <= name.size();) {
        size_t end = std::min(name.find('/', begin), name.size());
        if (name.substr(begin, end - begin) == "..")
            return false;
        begin = end + 1;
    }
    return true;
}

bool IsAllowed(std::string_view file) {
    bool isAllowed = StaysInside(file);
    if (!isAllowed)
        Helper::LogErrorFormat("the manifest names a file outside the resources: {0}", file);
    return isAllowed;
}

bool Complain(std::string_view header) {
    Helper::LogErrorFormat("check assetbundle {0} error", header);
    return false;
}

} // namespace

bool ManifestReader::Read(ByteSource stream) const {
    FileHeader file;
    file.Load(stream);
    if (file.typeCount < 0 || stream.endedEarly)
        return Complain("FileHeader");
    for (int32_t i = 0; i < file.typeCount; ++i) {
        TypeHeader type;
        type.Load(stream);
        if (type.name.empty() || type.assetCount < 0 || stream.endedEarly)
            return Complain("typeHeader");
        for (int32_t n = 0; n < type.assetCount; ++n) {
            AssetHeader asset;
            asset.Load(stream);
            if (asset.fileName.empty() || asset.depCount < 0 || stream.endedEarly)
                return Complain("assetHeader");
            bool isAllowed = IsAllowed(asset.fileName);
            if (isAllowed)
                onAsset(type, asset);
            for (int32_t d = 0; d < asset.depCount; ++d) {
                DepHeader dependency;
                dependency.Load(stream);
                if (dependency.fileName.empty() || stream.endedEarly)
                    return Complain("depHeader");
                if (IsAllowed(dependency.fileName) && isAllowed)
                    onDependency(dependency);
            }
        }
    }
    return true;
}

void AssetItems::Add(std::string_view name, int32_t size, std::string_view md5) {
    if (m_byName.find(name) != m_byName.end()) // nearly always, since each need is listed with all that have it
        return;
    m_byName.emplace(name, m_items.size());
    m_items.push_back({std::string(name), size, std::string(md5)});
}

const AssetItem* AssetItems::Find(std::string_view name) const {
    auto found = m_byName.find(name);
    return found == m_byName.end() ? nullptr : &m_items[found->second];
}

bool ReadAssetBytes(std::span<const uint8_t> bytes, AssetItems& items) {
    ManifestReader reader;
    auto add = [&items](const auto& header) { items.Add(header.fileName, header.size, header.md5); };
    reader.onAsset = [&add](const TypeHeader&, const AssetHeader& asset) { add(asset); };
    reader.onDependency = add;
    return reader.Read({bytes});
}

UpdateList DiffManifests(const AssetItems& server, const AssetItems& local,
                         const std::map<std::string, std::string>& downloadRecord,
                         const std::vector<std::string>& sharedFiles) {
    UpdateList list;
    for (const AssetItem& item : server.All()) {
        // Without a digest nobody could tell whether the right file arrived.
        if (item.AssetMd5.empty()) {
            Helper::LogErrorFormat("{0} has no digest and is not fetched", item.AssetName);
            continue;
        }
        auto recorded = downloadRecord.find(item.AssetName);
        const AssetItem* here = local.Find(item.AssetName);
        std::string_view known;
        if (recorded != downloadRecord.end())
            known = recorded->second;
        else if (here)
            known = here->AssetMd5;
        if (known != item.AssetMd5)
            list.download.push_back(item);
    }
    if (!server.All().empty()) {
        for (const std::string& name : sharedFiles) {
            if (!server.Find("shared/" + name))
                list.unusedShared.push_back(name);
        }
    }
    return list;
}

std::vector<uint8_t> WriteManifest(const std::vector<ManifestEntry>& entries) {
    std::map<std::string_view, const ManifestEntry*> byName;
    std::map<std::string_view, std::vector<const ManifestEntry*>> byType;
    for (const ManifestEntry& entry : entries) {
        byName[entry.fileName] = &entry;
        byType[entry.type].push_back(&entry);
    }
    auto totalSize = [&](const ManifestEntry& entry) {
        std::set<const ManifestEntry*> all;
        auto collect = [&](auto& self, const ManifestEntry& part) -> void {
            if (!all.insert(&part).second)
                return;
            for (const std::string& need : part.needs)
                self(self, *byName.at(need));
        };
        collect(collect, entry);
        int32_t size = 0;
        for (const ManifestEntry* part : all)
            size += part->size;
        return size;
    };

    std::vector<uint8_t> stream;
    FileHeader{FileHeader::expectedName, static_cast<int32_t>(entries.size()), static_cast<int32_t>(byType.size())}
        .Save(stream);
    for (const auto& [type, assets] : byType) {
        TypeHeader{type, 0, static_cast<int32_t>(assets.size())}.Save(stream);
        for (const ManifestEntry* asset : assets) {
            AssetHeader{asset->fileName,   asset->objName, asset->size,
                        totalSize(*asset), asset->md5,     static_cast<int32_t>(asset->needs.size())}
                .Save(stream);
            for (const std::string& need : asset->needs) {
                const ManifestEntry& needed = *byName.at(need);
                DepHeader{needed.fileName, needed.objName, needed.size, needed.md5}.Save(stream);
            }
        }
    }
    return stream;
}

} // namespace client
