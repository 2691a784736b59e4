#include "client/features/forge/window/ForgeDots.h"

#include <algorithm>

#include "client/core/ask/Functions.h"
#include "client/features/forge/ForgePages.h"
#include "client/features/forge/rules/Gems.h"
#include "client/features/forge/rules/Strengthening.h"
#include "client/features/forge/rules/Suits.h"
#include "client/toolbox/CoroutineManager.h"
#include "client/ui/services/XIconTipManager.h"
#include "client/world/entities/AttributeChanges.h"
#include "core/EPD.h"
#include "ui/EUIPanel.h"

namespace client {

ForgeDots::ForgeDots() {
    XEventManager& events = XEventManager::SP();
    events.AddHandler(Unpacked(this, &ForgeDots::CheckSoon),
                      {EEvent::Main_Player_Inited, EEvent::Equip_UpdateEquip, EEvent::Equip_TakeOn,
                       EEvent::Equip_TakeOff, EEvent::Bag_DataInit, EEvent::Bag_CountChange,
                       EEvent::StrengthenListUpdate, EEvent::EQUIP_FORGE_SUCCESS, EEvent::EQUIP_SET_JEWEL_SUCCESS,
                       EEvent::EQUIP_DOWN_JEWEL_SUCCESS});
    events.AddHandler(OfAttribute(EPD::PROP_CREATURE_LEVEL, {this, &ForgeDots::CheckSoon}), {EEvent::Main_PropLevel});
    events.AddHandler(OfAttribute(EPD::PROP_ACTOR_COIN, {this, &ForgeDots::CheckSoon}), {EEvent::Main_PropMoney});
}

// Such news often come many at once.
void ForgeDots::CheckSoon() {
    if (!m_check.IsRunning())
        m_check = CoroutineManager::StartCoroutine(CheckLater());
}

Routine ForgeDots::CheckLater() {
    constexpr float patience = 0.5f;
    co_await Seconds(patience);
    Check();
    onChecked();
}

void ForgeDots::Check() {
    XIconTipManager& dots = XIconTipManager::SP();
    if (!ask::isFunctionOpen(EUIPanel::eStrengthenWindowUI))
        return dots.Light(tagIconTip::enSuit, false);
    XItemManager::Items worn = GearInOrder();
    auto anyPiece = [&worn](auto&& hasTask) {
        return std::ranges::any_of(worn, [&](const auto& piece) { return hasTask(*piece); });
    };
    dots.Light(tagIconTip::enStrengthenPage, anyPiece(&CanStrengthen));
    if (ask::isFunctionOpen(EUIPanel::eJewelPage)) {
        GemsInBag gems;
        dots.Light(tagIconTip::enGem, anyPiece([&](const XUserItem& piece) { return gems.HasUseFor(piece); }));
    }
    BagCounts bag;
    dots.Light(tagIconTip::enSuit, ask::isFunctionOpen(EUIPanel::eSuitPage) &&
                                       anyPiece([&](const XUserItem& piece) { return CanForge(piece, bag); }));
}

DESCRIBE(ForgeDots) {}

} // namespace client
