/*
 * Finds what is packed by looking at the files in the asset folder.
 */
#include "tools/gallery/Packed.h"

#include <algorithm>
#include <filesystem>

#include "engine/base/Numbers.h"
#include "engine/files/Files.h"

namespace tools {

std::vector<engine::Ref<engine::Bundle>> OpenAllPacked() {
    std::vector<engine::Ref<engine::Bundle>> bundles;
    // With an error code, a folder that can't be opened gives no entries instead of an exception.
    std::error_code error;
    for (const auto& entry : std::filesystem::recursive_directory_iterator(engine::Folders::Assets(), error)) {
        if (entry.path().extension() == ".asset")
            bundles.emplace_back(engine::Bundle::Load(entry.path().string()));
    }
    return bundles;
}

std::vector<int> PackedNumbers(const std::string& kind) {
    std::vector<int> numbers;
    for (const std::string& file : engine::Files::List(engine::Folders::Assets() + "/" + kind)) {
        // "model_301.asset" becomes "301.asset", then 301. Names without a number there are
        // skipped.
        std::string number = file.substr(file.find('_') + 1);
        if (auto parsed = engine::ParseNumber<int>(number.substr(0, number.find('.'))))
            numbers.push_back(*parsed);
    }
    // Sorted as numbers, 9 comes before 10.
    std::sort(numbers.begin(), numbers.end());
    return numbers;
}

} // namespace tools
