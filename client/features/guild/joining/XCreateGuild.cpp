/*
 * Takes a name for a new guild, shows what founding costs, and sends the request if the player can
 * pay. The list of costs and the check before sending both read Costs(), so what is shown and what
 * is demanded agree. Nothing is deducted here, and the window stays open after the request.
 */
#include "client/features/guild/joining/XCreateGuild.h"

#include <algorithm>

#include "client/core/ask/GameText.h"
#include "client/core/ask/Notices.h"
#include "client/ui/Parts.h"
#include "client/ui/services/UITools.h"
#include "engine/base/TextParts.h"
#include "protocol/Guild.h"
#include "tables/XCfgGuild.h"
#include "tables/XCfgGuildParma.h"

namespace client {

namespace {

constexpr int hintText = 8052, namelessText = 5080;

struct Cost {
    int id; // a money by eMoneyType, or else a thing
    int count;
};

std::vector<Cost> Costs() {
    constexpr int founding = 1;
    std::vector<Cost> costs;
    if (const XCfgGuildParma* row = XCfgGuildParmaMgr::SP().GetConfig(founding)) {
        // Value1 holds the ids and Value2 the counts, matched by position. With three ids and two
        // counts the third cost is 0, which never stops the player. Without the row the list is
        // empty.
        for (size_t i = 0; i < row->Value1().size(); ++i)
            costs.push_back({row->Value1()[i], i < row->Value2().size() ? row->Value2()[i] : 0});
    }
    return costs;
}

} // namespace

void XCreateGuild::OnCreate(SceneObject* root) {
    XUIBase::OnCreate(root);
    if (!root)
        return;
    SetLanguage();
    OnTap(m_createBtn, {this, &XCreateGuild::onClickCreateGuild});
    OnTap(m_closeBtn, {this, &XCreateGuild::onClickCloseBtn});
    OnTap(m_cancelBtn, {this, &XCreateGuild::onClickCloseBtn});
    if (const auto& rows = XCfgGuildMgr::SP().Rows(); m_price && !rows.empty())
        m_price->SetText(UITools::Sum(rows.front().cost()));
}

void XCreateGuild::SetLanguage() {
    UITools::SetLabels(m_root.Get(), {{"Tip1/Label", 8004},
                                      {"Tip2/Label", 15282},
                                      {"create/quxiao-btn/Label", 716},
                                      {"create/titleLabel", hintText},
                                      {"create/costtitle", 8053},
                                      {"create/create-btn/Label", 8054},
                                      {"Title", 13224}});
    if (m_input)
        m_input->placeholder = ask::text(hintText);
}

void XCreateGuild::Show() {
    XUIBase::Show();
    // Done at each showing, because what the player owns, and so the colours, may have changed
    // since the last.
    refershCostGoods();
    if (m_input)
        m_input->SetText("");
}

void XCreateGuild::refershCostGoods() {
    if (!_costViewGird)
        return;
    std::vector<Cost> costs = Costs();
    std::vector<GuildCost*> cells = XUIItemSetDataUtil::Create(static_cast<int>(costs.size()), _CostItems,
                                                               &_costViewGird->Owner(), _goodItem.Get(), {});
    // Bounded by both lengths, so a different number of cells can't lead outside either list.
    for (size_t i = 0; i < std::min(cells.size(), costs.size()); ++i)
        cells[i]->setData(costs[i].id, costs[i].count);
    // Laid out last, when all cells are there.
    _costViewGird->Reposition();
}

void XCreateGuild::onClickCreateGuild(SceneObject*) {
    if (!m_input)
        return;
    // Spaces around the name are cut off before the test, so a name of spaces alone counts as
    // none, and the trimmed name is what gets sent.
    std::string name(Trimmed(m_input->Text()));
    if (name.empty() || name == ask::text(hintText))
        return Tell(ENotice_Type::ENoitce_Type_CenterRight, namelessText);
    for (const Cost& cost : Costs()) {
        // The first cost he can't meet ends the attempt, so he hears of one lack at a time, in the
        // table's order.
        if (GuildCost::getGoodCount(cost.id) < cost.count)
            return showNotice(cost.id);
    }
    GuildFunction::CreateGuild(name);
}

void XCreateGuild::showNotice(int costId) {
    // The money's number is the index into these four texts. The range that IsMoney accepts must
    // therefore stay within 0 to 3, and a money added to it needs its text here.
    constexpr int moneyTexts[] = {3234, 13638, 14291, 7007}, thingsText = 14707;
    bool isMoney = GuildCost::IsMoney(costId);
    Tell(ENotice_Type::ENoitce_Type_CenterTip, isMoney ? moneyTexts[costId] : thingsText);
}

DESCRIBE(XCreateGuild) {
    CHILD(m_input).At("create/input-bg");
    CHILD(m_price).At("create/cost").Optional(); // the yuanbao alone, where no list tells all
    CHILD(m_createBtn).At("create/create-btn");
    CHILD(m_closeBtn).At("create/close-btn");
    CHILD(m_cancelBtn).At("create/quxiao-btn").Optional();
    CHILD(_costViewGird).At("create/CostView/Grid");
    CHILD(_goodItem).At("create/CostGoodItem");
}

} // namespace client
