// Where the treasure map in the player's hand leads.
#include <cstdlib>

#include "client/core/ask/Notices.h"
#include "client/core/ask/Treasure.h"
#include "client/core/XEventManager.h"
#include "client/toolbox/GlobalData.h"
#include "client/ui/XUIManager.h"
#include "client/world/entities/XMainPlayer.h"
#include "client/world/scene/XFuBenManger.h"
#include "client/world/scene/XMainPlayerAutoMove.h"
#include "client/world/scene/XSceneManager.h"
#include "protocol/Bag.h"
#include "protocol/Misc.h"

namespace client {

namespace {

// By where he stands. His attributes tell only where the server has put him last.
bool IsNear(const SMiscSendDigTreasurePlace& treasure) {
    constexpr int64_t near = 3; // cells
    const XMainPlayer* player = XMainPlayer::Get();
    if (!player || treasure.sceneID != XSceneManager::SP().LoadedSceneId)
        return false;
    MuCoord cell = MuCoord::Of(player->Position());
    return std::abs(int64_t{treasure.xPos} - cell.x) <= near && std::abs(int64_t{treasure.yPos} - cell.y) <= near;
}

const Hear<SMiscSendDigTreasurePlace> g_place([](const SMiscSendDigTreasurePlace& message) {
    constexpr int notInDungeons = 3138; // of the string table
    if (XFuBenManger::SP().FubenId != 0)
        return Tell(ENotice_Type::ENoitce_Type_CenterRight, notInDungeons);
    XUIManager::SP().HideIfShown(EUIPanel::eRolePropUI);
    if (GlobalData::DigTreasureItem_series != 0 && IsNear(message))
        return BagFunction::SendUseItem(std::exchange(GlobalData::DigTreasureItem_series, 0), 0, 0, 1);
    GlobalData::TreasurePos = {message.sceneID, message.xPos, message.yPos};
    GlobalData::RequestComfirm(&GlobalData::ConfirmFindTreasure);
});

const Answers g_walkToTreasure(ask::walkToTreasure, [](int scene, const Vector3& position,
                                                       const std::string& announcement) {
    XMainPlayer* player = XMainPlayer::Get();
    if (!player)
        return false;
    if (!announcement.empty())
        player->Trigger(EAvatarEvent::evtDigTreasure, announcement);
    return player->GoHisOwnWay(position, scene, {.m_nAction = PathEndActionType::PE_ACT_AUTO_MINE});
});

} // namespace

} // namespace client
