#include "client/resources/ResourceFolders.h"

#include "engine/files/Files.h"
#include "engine/files/Folders.h"

namespace client {

namespace {

std::string g_own;

} // namespace

std::string FindResource(std::string_view name) {
    std::string file = "/" + std::string(name);
    for (const std::string& folder : {engine::Folders::Data() + "/Data", engine::Folders::Assets() + "/" + g_own}) {
        if (engine::Files::Exists(folder + file))
            return folder + file;
    }
    return engine::Folders::Assets() + file;
}

void SetOwnResourceFolder(std::string_view name) {
    g_own = name;
}

} // namespace client
