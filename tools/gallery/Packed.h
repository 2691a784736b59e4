// What the game's bundles hold, as its parts are numbered: "model/model_301", the rows of a table.
#pragma once

#include <string>
#include <vector>

#include <fmt/format.h>

#include "engine/bundles/Bundle.h"
#include "engine/files/Folders.h"

namespace tools {

std::vector<engine::Ref<engine::Bundle>> OpenAllPacked();

// None when it isn't packed. The bundles that it refers to must be open.
template <class T>
T* FindPacked(const char* kind, int number) {
    std::string name = fmt::format("{}_{}", kind, number);
    engine::Bundle* bundle = engine::Bundle::Load(fmt::format("{}/{}/{}.asset", engine::Folders::Assets(), kind, name));
    return bundle ? bundle->Get<T>(name) : nullptr;
}

// The numbers of all that are packed of a kind, in order.
std::vector<int> PackedNumbers(const std::string& kind);

// The rows of a table; empty when it isn't packed.
template <class Manager>
auto RowsOf(const char* asset) {
    [[maybe_unused]] static const bool isLoaded = [asset] {
        engine::Bundle* bundle = engine::Bundle::Load(engine::Folders::Assets() + "/textasset/textasset.asset");
        auto* data = bundle ? bundle->Get<engine::DataAsset>(asset) : nullptr;
        return data && Manager::SP().GetBase().Init(data->Bytes(), asset, data->Memory());
    }();
    return Manager::SP().Rows();
}

} // namespace tools
