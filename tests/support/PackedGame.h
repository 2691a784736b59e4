// What the build has made: the sample game as players get it, and the programs.
#pragma once

#include <filesystem>
#include <string>

#include "engine/files/Folders.h"

namespace engine {

inline std::string ProgramFolder() {
    return std::filesystem::read_symlink("/proc/self/exe").parent_path().parent_path() / "bin";
}
inline std::string PackedGame() {
    return ProgramFolder() + "/package";
}
// What is written goes where it went before.
inline void UsePackedGame() {
    Folders::Set(Folders::Data(), Folders::Cache(), PackedGame());
}

} // namespace engine
