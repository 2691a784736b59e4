#include "tools/packer/Package.h"

#include "client/resources/manifest/Versions.h"
#include "engine/data/Digest.h"
#include "engine/data/Zip.h"
#include "engine/files/Files.h"
#include "tools/packer/Source.h"

namespace tools {

namespace fs = std::filesystem;

namespace {

constexpr const char* versionFile = "Version.txt"; // names the package's version and language; the rest is ours
constexpr const char* archiveName = "0.zip";
constexpr const char* archiveList = "zip.txt";
constexpr const char* archivePassword = "myKey.txt";

bool IsPicture(const fs::path& path) {
    return path.extension() == ".png";
}

client::ManifestEntry EntryOf(const std::string& name, const std::vector<uint8_t>& bytes) {
    return {"picture", name, "", static_cast<int32_t>(bytes.size()), engine::Md5(bytes), {}};
}

} // namespace

std::vector<std::string> Package::FilesIn(const std::string& folder) const {
    std::vector<std::string> files;
    std::string start = folder + "/";
    for (auto file = m_digests.lower_bound(start); file != m_digests.end() && file->first.starts_with(start); ++file)
        files.push_back(file->first.substr(start.size()));
    return files;
}

// Pictures can change with an update; what else stands there belongs to the build.
void Package::CopyLooseFiles(std::vector<client::ManifestEntry>& entries) const {
    for (const std::string& name : FilesIn(looseFolder)) {
        std::vector<uint8_t> bytes = ReadBytes(m_content / looseFolder / name);
        if (IsPicture(name))
            entries.push_back(EntryOf(name, bytes));
        std::string target = m_output / name;
        if (name != versionFile && engine::Files::Read(target) != bytes)
            WriteFile(target, bytes);
    }
}

void Package::PackArchive(std::vector<client::ManifestEntry>& entries) const {
    std::vector<std::string> files = FilesIn(archiveFolder);
    std::string password = engine::Files::ReadText(m_content / looseFolder / archivePassword).value_or("");
    std::string digests = password;
    for (const std::string& name : files) {
        digests += name + m_digests.at(std::string(archiveFolder) + "/" + name);
        entries.push_back(EntryOf(name, ReadBytes(m_content / archiveFolder / name)));
    }
    std::string list = std::to_string(files.empty() ? 0 : 1) + "|" + engine::Md5(digests);
    std::string listFile = m_output / archiveList;
    if (files.empty() || (engine::Files::Exists(listFile) && engine::Files::ReadText(listFile) == list))
        return;
    engine::Files::Delete(listFile); // until it is true again
    for (const std::string& name : engine::Files::List(m_output)) {
        if (name.starts_with(archiveName + std::string("."))) // an earlier run was broken off while it wrote this
            engine::Files::Delete(m_output / name);
    }
    engine::ZipWriter archive(m_output / archiveName, password);
    for (const std::string& name : files)
        archive.Add(name, ReadBytes(m_content / archiveFolder / name));
    if (!archive.Finish())
        throw ContentError(std::string(archiveFolder) + ":0: " + archive.Error());
    WriteFile(listFile, list);
}

void Package::Write(std::vector<client::ManifestEntry> entries) {
    CopyLooseFiles(entries);
    PackArchive(entries);
    std::vector<uint8_t> manifest = client::WriteManifest(entries);
    std::string manifestFile = m_output / client::manifestName, version = m_output / versionFile;
    std::string checksum = engine::Md5(manifest);
    // Both are asked, since an earlier run may have been broken off between them.
    auto before = client::AssetVersion::Read(engine::Files::ReadText(version).value_or(""));
    if (before && before->assetChecksum == checksum && engine::Files::Read(manifestFile) == manifest)
        return;
    client::AssetVersion made;
    fs::path authored = m_content / looseFolder / versionFile;
    if (fs::exists(authored)) {
        std::vector<uint8_t> text = ReadBytes(authored);
        made = client::AssetVersion::Read({reinterpret_cast<const char*>(text.data()), text.size()}).value_or(made);
    }
    made.assetVersion = client::VersionOfNow();
    made.assetChecksum = checksum;
    WriteFile(manifestFile, manifest);
    WriteFile(version, made.Write());
}

} // namespace tools
