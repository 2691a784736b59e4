// Loads the blobs of the table bundle into the registry.
#pragma once

#include <memory>
#include <span>
#include <string>
#include <vector>

#include "client/core/Prelude.h"
#include "engine/objects/Callback.h"
#include "engine/objects/Routine.h"

namespace client {

struct TableBlob {
    std::string name;
    std::span<const uint8_t> bytes;
    std::shared_ptr<const void> memory; // what the bytes lie in; without it they are copied and must stay until then
};

// Hands each blob to the table registered under its name, for a few milliseconds in each frame. Blobs that nobody
// knows are left out, refused ones leave their table as it was. Reports failure only when there is no blob at all.
Routine LoadTables(std::vector<TableBlob> blobs, Callback<void(bool)> onFinish);

} // namespace client
