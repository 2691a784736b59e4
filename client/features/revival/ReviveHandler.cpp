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

std::optional<Offer> g_offer; // the last one, until a place has loaded in which he lives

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

void ShowAgain();

// A load closes the window, and the server may have nothing to add.
void Keep(const Offer& offer) {
    if (!std::exchange(g_offer, offer))
        XSceneManager::m_onLoadFinish.Add(&ShowAgain);
}

void ShowAgain() {
    std::optional<Offer> offer = std::exchange(g_offer, std::nullopt);
    const XMainPlayer* player = XMainPlayer::Get();
    if (!offer || !player || !player->IsDead())
        return;
    Keep(*offer);
    Show(*offer);
}

const Hear<Offer> g_dead([](const Offer& message) {
    Keep(message);
    if (!IsComingIntoPlace())
        Show(message);
});

const Hear<SMisc2sReliveResult> g_result([](const auto& message) { SendEvent(EEvent::Relive_Result, message); });

} // namespace

} // namespace client
