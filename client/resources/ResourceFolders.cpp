#include "client/resources/ResourceFolders.h"

#include "client/toolbox/MobileUtil.h"
#include "engine/files/Files.h"
#include "engine/files/Folders.h"

namespace client {

std::string FindResource(std::string_view name) {
    std::string package = engine::Folders::Assets() + "/";
    for (const std::string& folder : {MobileUtil::DataPath(), package + MobileUtil::MyName + "/"}) {
        std::string path = folder + std::string(name);
        if (engine::Files::Exists(path))
            return path;
    }
    return package + std::string(name);
}

} // namespace client
