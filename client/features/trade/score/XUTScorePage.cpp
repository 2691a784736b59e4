#include "client/features/trade/score/XUTScorePage.h"

#include "client/features/trade/treasure/ScorePage.h"
#include "client/world/entities/AttributeChanges.h"
#include "core/EPD.h"
#include "protocol/HuntTreasure.h"

namespace client {

namespace {

constexpr uint8_t scorePage = 0; // as the server counts pages

const Answers g_newScorePage(ask::newScorePage, [](SceneObject* root) -> std::unique_ptr<XUICtrlBase> {
    return root ? std::make_unique<XUTScorePage>(root) : nullptr;
});

} // namespace

void XUTScorePage::OnShow() {
    m_listening.End();
    m_listening.Add(Unpacked(this, &XUTScorePage::onClickTopPageBtn), {EEvent::Treasure_Click_Top_Page_Btn});
    m_listening.Add(Unpacked(this, &XUTScorePage::onNewsUpdate), {EEvent::Treasure_ExNewsUpdae});
    m_listening.Add(OfAttribute(EPD::PROP_ACTOR_DMKJ_POINT, {this, &XUTScorePage::OnMoneyChange}),
                    {EEvent::Main_PropNumber});
    LogicUI.Show();
    HuntTreasureFunction::EnterTreasureUI(scorePage, true);
}

// The server hears of it each time, also when the page was never seen.
void XUTScorePage::OnHide() {
    HuntTreasureFunction::EnterTreasureUI(scorePage, false);
    m_listening.End();
    LogicUI.Hide();
}

void XUTScorePage::OnMoneyChange() {
    LogicUI.ShowPoints();
    LogicUI.OnPageChange(); // he may afford other things now
}

DESCRIBE(XUTScorePage) {}

} // namespace client
