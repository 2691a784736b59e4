#include <iostream>

#include "client/resources/AssetLoader.h"
#include "client/resources/manifest/AssetManifest.h"
#include "client/resources/ResourceFolders.h"
#include "engine/files/Files.h"
#include "tools/inspect/Inspect.h"

namespace tools {

namespace {

using client::AssetData;
using client::AssetLoader;

bool ReadTable() {
    std::string path = client::FindResource(client::manifestName);
    std::optional<std::vector<uint8_t>> bytes = engine::Files::Read(path);
    if (bytes && AssetLoader::LoadXmlByte(*bytes))
        return true;
    std::cerr << "inspect: there is no manifest at " << path << "; build the project first\n";
    return false;
}

int ListBundles(const std::vector<std::string>& words) {
    if (!words.empty())
        return 2;
    if (!ReadTable())
        return 1;
    for (const auto& data : AssetLoader::All()) {
        std::cout << data->FileName << " " << data->FileSize;
        for (const AssetData* need : data->DependFiles)
            std::cout << " " << need->FileName;
        std::cout << "\n";
    }
    return 0;
}

int ListObjects(const std::vector<std::string>& words) {
    if (words.size() != 1)
        return 2;
    // A file of any folder, or a name of the manifest.
    std::string path = engine::Files::Exists(words[0]) ? words[0] : client::FindResource(words[0] + ".asset");
    engine::Bundle* bundle = engine::Bundle::Load(path);
    if (!bundle)
        return 1;
    for (const auto& [name, type] : bundle->List())
        std::cout << name << " " << type->Name() << "\n";
    return 0;
}

const InspectCommand g_bundles("bundles", "bundles", "list the manifest: file name, size, the bundles it needs",
                               ListBundles);
const InspectCommand g_bundle("bundle", "bundle NAME|FILE", "list the objects of a bundle, with their classes",
                              ListObjects);

} // namespace

} // namespace tools
