// The list of all bundles, as the update and the loader read it.
#include "client/resources/AssetLoader.h"
#include "client/resources/manifest/AssetManifest.h"
#include "tests/fuzz/Fuzz.h"

namespace fuzz {

std::vector<std::string> Seeds() {
    std::vector<uint8_t> bytes =
        client::WriteManifest({{"window", "window/1.asset", "Bag", 100, "aa", {"icons/1.asset"}},
                               {"icons", "icons/1.asset", "Icons", 50, "bb", {"shared/1.asset"}},
                               {"shared", "shared/1.asset", "common", 7, "cc", {}}});
    return {{bytes.begin(), bytes.end()}};
}

void Read(std::span<const uint8_t> input) {
    client::AssetItems items;
    client::ReadAssetBytes(input, items);
    client::DiffManifests(items, {}, {}, {"1.asset"});

    client::AssetLoader::LoadXmlByte(input);
    for (const auto& data : client::AssetLoader::All())
        data->DependLoading(client::AssetLoadingState::ALT_None); // goes through all that it needs
    client::AssetLoader::Forget();
}

} // namespace fuzz
