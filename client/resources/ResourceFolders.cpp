#include "client/resources/ResourceFolders.h"

#include "client/toolbox/MobileUtil.h"
#include "engine/files/Files.h"
#include "engine/files/Folders.h"

namespace client {

std::string FindResource(std::string_view name) {
    std::string path = MobileUtil::DataPath() + std::string(name);
    return engine::Files::Exists(path) ? path : FindPackaged(name);
}

std::string FindPackaged(std::string_view name) {
    std::string package = engine::Folders::Assets() + "/";
    std::string own = package + MobileUtil::MyName + "/" + std::string(name);
    return engine::Files::Exists(own) ? own : package + std::string(name);
}

} // namespace client
