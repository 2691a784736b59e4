// What the game server says when the player has fallen, and how he gets up again.
#include <optional>

#include "client/core/XEventManager.h"
#include "client/toolbox/MobileUtil.h"
#include "client/ui/XUIManager.h"
#include "client/world/entities/XMainPlayer.h"
#include "client/world/scene/XSceneManager.h"
#include "protocol/Misc2.h"

namespace client {

namespace {

using Offer = SMisc2emsMisc2Relive;

std::optional<Offer> g_waiting; // until the player sees where he lies

bool IsComingIntoPlace() {
    const XLogicWorld& world = XLogicWorld::SP();
    return !world.HasEnterGameScene || world.Loading() || MobileUtil::SceneSate != ESceneState::eSceneLoaded;
}

// Only what belongs to the world stays beside the window.
void Show(const Offer& offer) {
    XUIManager& windows = XUIManager::SP();
    bool hadSidePanel = windows.IsShow(EUIPanel::eRightActivityPanelUI);
    SendEvent(EEvent::UI_HideMainUI);
    SendEvent(EEvent::UI_HideAllUI);
    windows.ShowUI(UI_MODE_STATIC_NORMAL, EUIPanel::eCount);
    SendEvent(EEvent::UI_Show, EUIPanel::eReliveUI);
    SendEvent(EEvent::Relive_RoleDead, offer);
    if (hadSidePanel)
        SendEvent(EEvent::UI_Show, EUIPanel::eRightActivityPanelUI);
}

void ShowWaiting() {
    std::optional<Offer> offer = std::exchange(g_waiting, std::nullopt);
    const XMainPlayer* player = XMainPlayer::Get();
    if (offer && player && player->IsDead())
        Show(*offer);
}

const Hear<Offer> g_offer([](const Offer& message) {
    if (!IsComingIntoPlace())
        return Show(message);
    if (!g_waiting)
        XSceneManager::m_onLoadFinish.Add(&ShowWaiting);
    g_waiting = message;
});

const Hear<SMisc2sReliveResult> g_result([](const auto& message) { SendEvent(EEvent::Relive_Result, message); });

} // namespace

} // namespace client
