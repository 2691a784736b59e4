/*
 * Stops the player's automatic fighting and walking, either at once or when the skill he is
 * casting has ended, and hides the dialog and quest windows.
 */
#include "client/features/tutorial/Halt.h"

#include "client/combat/autofight/XAutoFightManager.h"
#include "client/core/XEventManager.h"
#include "client/toolbox/CoroutineManager.h"
#include "client/ui/XUIManager.h"
#include "client/world/entities/XMainPlayer.h"

namespace client {

namespace {

void Halt(XMainPlayer& player, bool holdsQuests) {
    if (XAutoFightManager::SP().IsAutoFight())
        XAutoFightManager::SP().SetIsAutoFight(false);
    player.StopFindPath();
    player.StopAutoMove();
    if (holdsQuests)
        SendEvent(EEvent::Quest_ForceStop, true);
}

} // namespace

void HaltPlayer(std::function<bool()> isWanted, bool holdsQuests) {
    XMainPlayer* player = XMainPlayer::Get();
    if (!player)
        return;
    double left = player->GetSkillLeftTime();
    if (left <= 0)
        return Halt(*player, holdsQuests);
    // The player is looked up again after the delay, since the one found above may be gone by
    // then. isWanted is asked only on this path; without a running skill he halts unconditionally.
    CoroutineManager::DelayFunction(static_cast<float>(left), [isWanted = std::move(isWanted), holdsQuests] {
        if (XMainPlayer* player = XMainPlayer::Get(); player && isWanted())
            Halt(*player, holdsQuests);
    });
}

void CloseTalk() {
    for (int panel : {EUIPanel::eNpcDialog, EUIPanel::eQuestUI})
        XUIManager::SP().HideIfShown(panel);
}

} // namespace client
