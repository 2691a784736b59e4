#include "client/features/character/titles/XUTTitlePage.h"

#include "client/core/XEventManager.h"
#include "client/ui/services/XIconTipManager.h"
#include "client/world/entities/AttributeChanges.h"
#include "core/EPD.h"
#include "ui/EUIPanel.h"
#include "ui/tagIconTip.h"

namespace client {

namespace {

const RolePages::Known<XUTTitlePage> g_page(RolePageType::Title, {6007, "Title", "TitlePage"},
                                            {"title", 4061, EUIPanel::eRolePropTitle, tagIconTip::enRoleTitle});

} // namespace

void XUTTitlePage::RegisterEvent() {
    Listen({this, &XUTTitlePage::OnChange},
           {EEvent::Title_Add, EEvent::Title_Del, EEvent::Bag_CountChange, EEvent::Bag_DataInit});
    Listen({this, &XUTTitlePage::OnTitles}, {EEvent::Title_Add, EEvent::Title_Del});
    Listen(OfAttribute(EPD::PROP_ACTOR_CURNEWTITLE, {&LogicUI, &XTitlePage::RefreshLater}), {EEvent::Main_PropNumber});
}

void XUTTitlePage::OnShow() {
    if (Root)
        LogicUI.SetEquipPanel(Root->Find("RootWin/EquipPanel"));
    PageWith::OnShow();
}

void XUTTitlePage::CheckRed() {
    XIconTipManager::SP().RelRef(tagIconTip::enRoleTitle);
    if (TitleCards().HasAny())
        XIconTipManager::SP().AddRef(tagIconTip::enRoleTitle);
}

DESCRIBE(XUTTitlePage) {}

} // namespace client
