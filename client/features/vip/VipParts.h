// What the VIP window (5083) takes from the folders beside it. Each tells from there how its part is made:
//
//     const Answers g_page(ask::newChargePage, []() -> std::unique_ptr<XUIBase> { return
//     std::make_unique<ChargePage>(); });
//
// A page gets its object with OnCreate when the window is made, and Destroy before it closes for good. The window shows
// one page at a time, and the levels have no buttons for what nobody makes. The layout of each page is a text beside
// its classes, which the window's template includes.
#pragma once

#include <memory>

#include "client/core/Question.h"
#include "client/ui/XUIBase.h"

namespace client {

class VipPage;
class VipShowcase;

inline constexpr Color lettersOnDeadButton{0.78f, 0.71f, 0.59f, 1}; // those of a live one are too dark for it

namespace ask {
using NewPage = std::unique_ptr<XUIBase>;

inline constinit Question<NewPage()> newChargePage{"newChargePage"};   // over RootWin/charge-bg
inline constinit Question<NewPage()> newWelfarePage{"newWelfarePage"}; // over RootWin/welfare-page
// It has no object; showing it opens a window of its own.
inline constinit Question<NewPage(int investType)> newInvestPage{"newInvestPage"};

// Over RootWin/vip-bg/vipCard, in place of the levels: VipPage::SetVipCardActive changes between them.
inline constinit Question<NewPage(VipPage& page)> newVipCardPage{"newVipCardPage"};
// Over the levels' child VipCardSmallPanel. The levels open and close it, also by its CloseBtn.
inline constinit Question<NewPage()> newVipCardPanel{"newVipCardPanel"};
// Over the levels' own object, which has arrowPanel, ModelPanel and viptitleDesp.
inline constinit Question<std::unique_ptr<VipShowcase>(SceneObject& levels)> newVipShowcase{"newVipShowcase"};
} // namespace ask

} // namespace client
