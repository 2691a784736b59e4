/*
 * Offers itself as the answer to ask::newInvestPage and stands in for a window that is opened
 * elsewhere. Showing or hiding the page sends UI_Show or UI_Hide for the window that InvestType
 * picks.
 */
#include "client/features/vip/invest/InvestPage.h"

#include "client/core/Helper.h"
#include "client/features/vip/VipParts.h"
#include "client/ui/Parts.h"
#include "client/ui/XUIManager.h"
#include "ui/EUIPanel.h"

namespace client {

namespace {

constexpr int windows[] = {EUIPanel::eWelfareTouZhiUI, EUIPanel::eSevenDaysInvestment, EUIPanel::eVipInvestment};

const Answers g_newInvestPage(ask::newInvestPage, [](int investType) -> std::unique_ptr<XUIBase> {
    auto page = std::make_unique<InvestPage>();
    page->InvestType = investType;
    return page;
});

} // namespace

void InvestPage::SetShow(bool isShown) {
    SetShown(m_root, isShown);
    if (InvestType < 1 || InvestType > static_cast<int>(std::size(windows)))
        return;
    // Types count from 1 and the array from 0, so type 2 gives windows[1], eSevenDaysInvestment.
    int window = windows[InvestType - 1];
    // A window that is already in the wanted state gets no event.
    if (XUIManager::SP().IsShow(window) != isShown)
        SendEvent(isShown ? EEvent::UI_Show : EEvent::UI_Hide, window);
}

void InvestPage::Hide() {
    XUIBase::Hide();
    Helper::Log("Hide========================================");
}

DESCRIBE(InvestPage) {
    self.Constructor<>();
    FIELD(InvestType);
    METHOD(OnCreate);
    METHOD(SetShow);
    METHOD(Hide);
    METHOD(Destroy);
}

} // namespace client
