#include "client/features/activities/festival/WayArrow.h"

#include "client/core/Forgets.h"
#include "client/toolbox/CoroutineManager.h"
#include "client/toolbox/Define.h"
#include "client/toolbox/XUtil.h"
#include "client/ui/XUIManager.h"
#include "client/world/entities/XMainPlayer.h"
#include "client/world/scene/XSceneManager.h"

namespace client {

namespace {

RoutineHandle g_arrow;

const Forgets g_way([] { g_arrow.Stop(); });

Routine Point(Vector3 target) {
    int place = XSceneManager::SP().LoadedSceneId;
    while (XMainPlayer* player = XMainPlayer::Get()) {
        bool isOnHisWay = XSceneManager::SP().LoadedSceneId == place &&
                          XUtil::CalcDistanceXZ(target, player->Position()) >= Define::GOOD_NPC_CLICK_DISTANCE;
        player->Trigger(EAvatarEvent::evtFowardPosEffect, isOnHisWay, target);
        if (!isOnHisWay)
            co_return;
        co_await EndOfFrame();
    }
}

} // namespace

void ShowWayArrow(const Vector3& target) {
    g_arrow.Stop();
    g_arrow = CoroutineManager::StartCoroutine(Point(target));
}

} // namespace client
