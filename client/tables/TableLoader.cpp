/*
 * A coroutine that hands each blob to the manager registered under its name and waits for the next
 * frame once 4 ms are used up.
 */
#include "client/tables/TableLoader.h"

#include "client/tables/XDBConfigManager.h"
#include "engine/base/Clock.h"

namespace client {

Routine LoadTables(std::vector<TableBlob> blobs, Callback<void(bool)> onFinish) {
    constexpr double secondsInFrame = 0.004;
    int64_t start = Clock::Milliseconds();
    double pause = Clock::Seconds() + secondsInFrame;
    for (const TableBlob& blob : blobs) {
        // Looked at only between blobs, so a single large one can run past the limit.
        if (Clock::Seconds() >= pause) {
            co_await NextFrame();
            pause = Clock::Seconds() + secondsInFrame;
        }
        if (IConfigManager* table = XDBConfigManager::SP().GetConfigManager(blob.name))
            table->Init(blob.bytes, blob.name, blob.memory);
    }
    LogMessage("LoadDBConfig time{}", Clock::Milliseconds() - start);
    onFinish(!blobs.empty());
}

} // namespace client
