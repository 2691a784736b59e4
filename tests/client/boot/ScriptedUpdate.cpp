#include "tests/client/boot/ScriptedUpdate.h"

#include "client/boot/StringTable.h"
#include "client/boot/TinyUIManager.h"
#include "client/toolbox/MobileUtil.h"
#include "engine/files/Files.h"

namespace client {

Routine ScriptedUpdate::CheckUpdate(SceneObject*, UpdateStateCallback callback) {
    co_await Until([] { return TinyUIManager::Instance().Startup(); });
    for (const Report& report : std::vector(reports)) {
        callback(report.state, report.errorCode, report.errorTips);
        if (report.state == EUpdateStatus::eUpdateReady)
            MutilLanStringTable::SwitchLang();
        ++told;
        co_await NextFrame();
    }
}

std::string ScriptedUpdate::GetLocalAssetPath(std::string_view fileName) const {
    std::string newer = MobileUtil::DataPath() + std::string(fileName);
    return Files::Exists(newer) ? newer : MobileUtil::StreamingAssets() + std::string(fileName);
}

} // namespace client
