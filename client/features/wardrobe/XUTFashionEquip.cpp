#include "client/features/wardrobe/XUTFashionEquip.h"

#include "client/features/wardrobe/Looks.h"
#include "client/ui/services/XIconTipManager.h"
#include "ui/EUIPanel.h"
#include "ui/tagIconTip.h"

namespace client {

namespace {

const RolePages::Known<XUTFashionEquip> g_page(RolePageType::Fashion, {6033, "FashionPage", "FashionEquip"},
                                               {"fashion", 11580, EUIPanel::eRolePropFasion, tagIconTip::enRoleFasion});

} // namespace

XUTFashionEquip::XUTFashionEquip() {
    XEventManager::SP().AddHandler({this, &XUTFashionEquip::CheckIconRedPoint}, {EEvent::MirachListRefresh});
}

void XUTFashionEquip::CheckRed() {
    XIconTipManager& dots = XIconTipManager::SP();
    dots.RelRef(tagIconTip::enRoleFasion);
    bool hasUse = Looks::HasDeposit();
    for (int kind = 0; kind < Looks::KindCount && !hasUse; ++kind)
        hasUse = !Looks::UsefulItems(kind).empty();
    if (hasUse)
        dots.AddRef(tagIconTip::enRoleFasion);
}

DESCRIBE(XUTFashionEquip) {}

} // namespace client
