#include "client/features/character/attributes/XUIPropertyPage.h"

#include "client/core/ask/Functions.h"
#include "client/features/character/attributes/PropertyText.h"
#include "client/script/Offer.h"
#include "client/ui/services/XIconTipManager.h"
#include "client/ui/XUIManager.h"
#include "client/world/entities/AttributeChanges.h"
#include "client/world/entities/XMainPlayer.h"
#include "ui/EUIPanel.h"
#include "ui/tagIconTip.h"

namespace client {

namespace {

const RolePages::Known<XUIPropertyPage> g_page(RolePageType::RoleProp, {6002, "PropertyPage", "PropertyPage"},
                                               {"prop", 4055, EUIPanel::eRolePropUI, tagIconTip::enRoleProp});

const Hear<SMiscWorldLevel> g_worldLevel([](const SMiscWorldLevel& message) {
    XUIPropertyPage::worldLevel = message.WorldLevel;
});
const Hear<SMiscSendExtentPro> g_extended([](const SMiscSendExtentPro& message) {
    SendEvent(EEvent::RoleProp_ExtentPro, message, XUIManager::SP().IsShow(EUIPanel::eRolePropUI));
});
const Offer<LuaStaticTools::getWorldLevel> g_getWorldLevel([] { return XUIPropertyPage::worldLevel; });

} // namespace

XUIPropertyPage::XUIPropertyPage() {
    XEventManager::SP().AddHandler([](int, Arguments) { PropertyText::Forget(); }, {EEvent::MainPlayer_EnterGame});
}

void XUIPropertyPage::RegisterEvent() {
    Listen({this, &XUIPropertyPage::OnPropChange},
           {EEvent::Main_PropBase, EEvent::Main_PropFight, EEvent::Main_PropNumber, EEvent::Main_PropLevel,
            EEvent::Main_PropHpMp, EEvent::Main_PropExp});
    Listen({this, &XUIPropertyPage::OnExtentProp}, {EEvent::RoleProp_ExtentPro});
}

void XUIPropertyPage::OnPropChange(int, Arguments args) {
    auto* changes = ChangesIn(args);
    if (changes && LogicUI.IsMade())
        LogicUI.AttrChanged(*changes);
}

void XUIPropertyPage::OnExtentProp(int, Arguments args) {
    if (args.empty() || !args[0].Is<SMiscSendExtentPro>() || !LogicUI.IsMade())
        return;
    PropertyText::ExtentProperty(args[0].As<SMiscSendExtentPro>());
    LogicUI.FlashProperty();
}

// --- The red dot of the points ---

void XUIPropertyPage::CheckRedPoint(XDynamicAttrMgr& changes) {
    if (changes.Has(EPD::PROP_ACTOR_PROP_POINT))
        CheckRed();
}

void XUIPropertyPage::CheckRed() {
    XMainPlayer* player = XMainPlayer::Get();
    XIconTipManager& dots = XIconTipManager::SP();
    dots.RelRef(tagIconTip::enRolePropAdd);
    if (player && player->DynGet(EPD::PROP_ACTOR_PROP_POINT) > 0 && ask::isFunctionOpen(EUIPanel::eRolePropAttAdd))
        dots.AddRef(tagIconTip::enRolePropAdd);
}

DESCRIBE(XUIPropertyPage) {
    FIELD(worldLevel);
}

} // namespace client
