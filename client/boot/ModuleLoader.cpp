#include "client/boot/ModuleLoader.h"

#include "client/boot/GameEntry.h"
#include "client/core/Helper.h"

namespace client {

namespace {

// The classes lie above the boot, so they are known by name only.
struct Part {
    std::string_view className;
    std::string_view path; // below the boot object
};
constexpr Part parts[] = {{"LogicApp", ""}, {"XWeUIRoot", "WeUIRoot"}, {"HUDRoot", "WeUIRoot/HUDRoot"}};

} // namespace

void ModuleLoader::Load() {
    Helper::Log("OnDefault: Main");
    int attached = 0;
    for (const Part& part : parts) {
        SceneObject* object = GameEntry::Instance().Owner().Find(part.path);
        if (!object || !ClassInfo::Find(part.className) || !object->AddComponent(part.className))
            break;
        ++attached;
    }
    _loadModule = attached == std::size(parts);
    if (_loadModule)
        Helper::Log("dll module load ok.");
    else
        Helper::LogErrorFormat("can't find script in dll file.{0}", attached);
}

DESCRIBE(ModuleLoader) {}

} // namespace client
