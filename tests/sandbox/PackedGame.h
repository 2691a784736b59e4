// For tests that need the sample game as the build has packed it.
#pragma once

#include <filesystem>

#include "engine/files/Folders.h"

namespace sandbox {

inline void UsePackedGame() {
    std::filesystem::path program = std::filesystem::read_symlink("/proc/self/exe");
    engine::Folders::Set(engine::Folders::Data(), engine::Folders::Cache(),
                         program.parent_path().parent_path() / "bin/package");
}

} // namespace sandbox
