/*
 * Searches the gate table breadth first from the source scene and answers with the place of the
 * first gate to walk to, or with nothing when both scenes are the same or no way leads there.
 */
#include "client/world/scene/SceneFunc.h"

#include <unordered_set>

#include "client/core/Helper.h"
#include "tables/XCfgRefreshTeleport.h"
#include "tables/XCfgSceneConfig.h"

namespace client {

std::optional<Vector3> SceneFunc::findLinkPos(int sourceID, int targetID) {
    using Gate = XCfgRefreshTeleport;
    if (sourceID == targetID)
        return std::nullopt;
    struct Reached {
        int scene;
        const Gate* first; // on the way there
    };
    std::vector<Reached> reached{{sourceID, nullptr}}; // nearest first
    std::unordered_set<int> seen{sourceID};
    for (size_t i = 0; i < reached.size(); ++i) {
        // Copied out, not referenced, because push_back below may move the whole vector.
        auto [scene, before] = reached[i];
        for (const Gate* gate : XCfgRefreshTeleportMgr::SP().Where<&Gate::SceneId>(scene)) {
            // Later scenes inherit the first gate: on the way from 1 over 2 to 3, the answer is
            // the gate in 1.
            const Gate* first = before ? before : gate;
            int next = gate->ToSceneId();
            if (next == targetID)
                return Vector3(first->Posx(), 0, first->Posy());
            // Marked before its row is looked up, so a scene without one is warned about once per
            // search.
            if (!seen.insert(next).second)
                continue;
            if (XCfgSceneConfigMgr::SP().GetConfig(next))
                reached.push_back({next, first});
            else
                Helper::LogWarningFormat("get scene config error,ID:{0}", next);
        }
    }
    return std::nullopt;
}

} // namespace client
