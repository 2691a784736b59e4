// What the package holds beside bundles: files that stand as they are, the archive that the first start unpacks, the
// manifest and the version.
#pragma once

#include <filesystem>
#include <map>
#include <string>
#include <vector>

#include "client/resources/manifest/AssetManifest.h"

namespace tools {

class Package {
public:
    // `digests` are those of all content, by path.
    Package(std::filesystem::path content, std::filesystem::path output,
            const std::map<std::string, std::string>& digests)
        : m_content(std::move(content)), m_output(std::move(output)), m_digests(digests) {}

    // With the entries of all bundles. Whenever something has changed, the version rises above all earlier ones, also
    // those of another build folder: else what an update has left there would hide today's content.
    void Write(std::vector<client::ManifestEntry> bundles);

private:
    void CopyLooseFiles(std::vector<client::ManifestEntry>& entries) const;
    void PackArchive(std::vector<client::ManifestEntry>& entries) const;
    std::vector<std::string> FilesIn(const std::string& folder) const; // below it

    std::filesystem::path m_content;
    std::filesystem::path m_output;
    const std::map<std::string, std::string>& m_digests;
};

} // namespace tools
