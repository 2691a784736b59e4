// What the server says about the timed activities.
#include "client/features/activities/list/XActivityWinManager.h"
#include "protocol/ActivitySystem.h"

namespace client {

namespace {

const Hear<SActivitySendActivityData> g_all([](const SActivitySendActivityData& message) {
    XActivityWinManager::SP().HandleSendActivityData(message);
});
const Hear<SActivityActivityChange> g_one([](const SActivityActivityChange& message) {
    XActivityWinManager::SP().HandleActivityChange(message);
});
const Hear<SActivitySystemEnterActivityResult> g_entered([](const SActivitySystemEnterActivityResult& message) {
    if (message.result != 0)
        XActivityWinManager::SP().SetEnterActivityResult(message.activityid, true);
});

} // namespace

} // namespace client
