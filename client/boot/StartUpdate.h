// What the boot needs of the update that brings the client's files up to date at each start. The update itself lies
// above the boot and puts itself in place.
#pragma once

#include <memory>
#include <string>
#include <string_view>

#include "client/core/Prelude.h"
#include "engine/objects/Routine.h"

namespace client {

enum class EUpdateStatus {
    eUpdateReady = 0,
    eCheckAssetSite = 1,
    eCheckNetState = 2,
    eCheckVersionInfo = 3,
    eCheckUpdateInfo = 4,
    eUpdateAssets = 5,
    eUpdateAPK = 6,
    eUpdateFinish = 7,
    eNoticeNetworkDisable = 8,
    eUpdateFailure = 10
};

// The texts are those of StringTable; the code is the update's own.
using UpdateStateCallback = Callback<void(EUpdateStatus state, int errorCode, std::string errorTips)>;

class IStartUpdate {
public:
    virtual ~IStartUpdate() = default;

    // Waits until the boot windows are there, then tells each of its states.
    virtual Routine CheckUpdate(SceneObject* host, UpdateStateCallback callback) = 0;

    // Whether files or the whole package were replaced in this run.
    virtual bool HaveUpdated() const = 0;
    virtual std::string CurrVersion() const = 0;
    // The downloaded package, once all of it is there and checked; empty until then.
    virtual std::string apkDownloadPath() const = 0;
    // Where a packaged file lies: the newer copy in the data folder if there is one.
    virtual std::string GetLocalAssetPath(std::string_view fileName) const = 0;

    // Ends a running download and waits for its worker, at most a moment.
    virtual void StopDownload() = 0;

    // The one in place.
    static IStartUpdate& Instance();
    static void SetInstance(std::unique_ptr<IStartUpdate> update);
};

} // namespace client
