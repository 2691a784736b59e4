#include "client/features/character/ranks/XUITouxianPage.h"

#include <algorithm>

#include "client/core/XEventManager.h"
#include "client/features/character/ranks/Ranks.h"
#include "client/ui/services/XIconTipManager.h"
#include "client/world/entities/AttributeChanges.h"
#include "client/world/entities/XMainPlayer.h"
#include "core/EPD.h"
#include "protocol/Touxian.h"
#include "ui/EUIPanel.h"
#include "ui/tagIconTip.h"

namespace client {

namespace {

const RolePages::Known<XUITouxianPage> g_page(RolePageType::Touxian, {6021, "Touxian", "TouxianPage"},
                                              {"touxian", 12998, EUIPanel::eRolePropTouxian,
                                               tagIconTip::enRoleTouxian});

} // namespace

void XUITouxianPage::RegisterEvent() {
    Listen({this, &XUITouxianPage::OnProperty},
           {EEvent::Main_PropBase, EEvent::Main_PropNumber, EEvent::Main_PropFight});
    Listen({this, &XUITouxianPage::OnBag}, {EEvent::Bag_CountChange, EEvent::Bag_DataInit});
}

void XUITouxianPage::OnProperty(int, Arguments args) {
    auto* changes = ChangesIn(args);
    if (!changes || !LogicUI.IsSeen())
        return;
    if (changes->Has(EPD::PROP_ACTOR_TOUXIAN_ID))
        LogicUI.ShowData(changes->Get(EPD::PROP_ACTOR_TOUXIAN_ID));
    else if (changes->Has(EPD::PROP_ACTOR_BATTLE_POWER))
        LogicUI.ShowOwned();
}

// --- The red dot ---

void XUITouxianPage::CheckRed() {
    touxianItemId.clear();
    XIconTipManager::SP().RelRef(tagIconTip::enTouxianUp);
    const XCfgTouxian* rank = ranks::Own();
    if (!rank)
        return;
    touxianItemId.assign(rank->CostItemId().begin(), rank->CostItemId().end());
    if (ranks::After(*rank) && ranks::HasPowerToLeave(*rank) && ranks::FirstMissing(*rank) == 0)
        XIconTipManager::SP().AddRef(tagIconTip::enTouxianUp);
}

void XUITouxianPage::CheckRedPoint(XDynamicAttrMgr& changes) {
    if (changes.Has(EPD::PROP_ACTOR_TOUXIAN_ID) || changes.Has(EPD::PROP_ACTOR_BATTLE_POWER))
        CheckRed();
}

void XUITouxianPage::OnItemCheckIconTip(int itemId) {
    if (touxianItemId.empty() || std::ranges::find(touxianItemId, itemId) != touxianItemId.end())
        CheckRed();
}

void XUITouxianPage::CheckFunctionOpen() {
    const XMainPlayer* player = XMainPlayer::Get();
    if (player && player->TouxianId() == 0)
        TouxianFunction::UpTouxian(); // the first rank is free
}

DESCRIBE(XUITouxianPage) {}

} // namespace client
