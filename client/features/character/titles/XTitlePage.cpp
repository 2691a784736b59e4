#include "client/features/character/titles/XTitlePage.h"

#include <algorithm>

#include "client/core/ask/GameText.h"
#include "client/core/XComponentUtil.h"
#include "client/features/character/titles/XTitleManager.h"
#include "client/toolbox/XUtil.h"
#include "client/ui/Parts.h"
#include "client/ui/services/UITools.h"
#include "client/ui/services/XIconTipManager.h"
#include "client/ui/services/XItemTip.h"
#include "client/world/entities/XMainPlayer.h"
#include "engine/base/TextParts.h"
#include "tables/XCfgAttrID.h"

namespace client {

namespace {

int WornTitle() {
    const XMainPlayer* player = XMainPlayer::Get();
    return player ? player->TitleId() : 0;
}

// Some titles are for one class only.
bool SuitsPlayer(const XCfgTitle& title) {
    const XMainPlayer* player = XMainPlayer::Get();
    return title.JobShow() == 0 || (player && title.JobShow() == player->Vocation);
}

bool IsOwn(const XCfgTitle& title) {
    return XTitleManager::SP().Find(title.id()) != nullptr;
}

} // namespace

void XTitlePage::SetEquipPanel(SceneObject* panel) {
    playerAttr = XComponentUtil::Find(panel, "attr");
    TitleIcon = XComponentUtil::FindChildComponent<Sprite>(panel, "title/titleicon");
}

void XTitlePage::OnCreate(SceneObject* root) {
    XRolePage::OnCreate(root);
    constexpr int ownText = 13394, allText = 13395, attributesText = 13398;
    UITools::SetLabels(root, {{"GainTitlePanel/TitleLabel/GainTitle", ownText},
                              {"GainTitlePanel/TitleLabel/TitleProperty", attributesText},
                              {"panel/None/Label1", 13436},
                              {"panel/None/Label2", 14557}});
    AcquireBtn = RolePropTopButton(m_acquireTab.Get(), 0);
    AlltitleBtn = RolePropTopButton(m_allTab.Get(), 0);
    AcquireBtn.SetLabelText(ask::text(ownText));
    AlltitleBtn.SetLabelText(ask::text(allText));
    auto choose = [this](bool isAll) {
        return Callback<void(SceneObject*)>(this, [this, isAll](SceneObject*) { Choose(isAll); });
    };
    OnTap(m_acquireTab, choose(false));
    OnTap(m_allTab, choose(true));
    for (const Ref<SceneObject>& pattern : {TitleAtt, TitleItem, GroupTitleItem, TitlePanel})
        pattern->SetActive(false);
    Tip.OnCreate(TipsPanel.Get());
}

void XTitlePage::Show() {
    XRolePage::Show();
    SetShown(playerAttr, false);
    Refresh();
    Choose(false);
}

void XTitlePage::Hide() {
    XRolePage::Hide();
    if (!IsMade())
        return;
    SetShown(playerAttr, true);
    ClearItem();
}

void XTitlePage::ShowMove() {
    constexpr float seconds = 0.3f;
    m_root->SetLocalPosition(startPos + Vector3(500, 0, 0));
    UITools::BeginTweenPosition(m_root.Get(), seconds, startPos);
}

void XTitlePage::Breathe() {
    if (!m_root || !m_root->IsActive())
        return;
    if (m_isOld)
        Refresh();
    Tip.Breathe();
}

// --- What he has ---

// Rows are only made anew when there are others than before.
void XTitlePage::Refresh() {
    m_isOld = false;
    TitleCards cards;
    Titles titles;
    for (const XCfgTitle& title : XCfgTitleMgr::SP().Rows()) {
        if (SuitsPlayer(title) && (IsOwn(title) || cards.Find(title.id())))
            titles.push_back(&title);
    }
    Titles sorted = titles;
    SortTitle(sorted, cards);
    if (sorted != TitleCfg) {
        TitleCfg = sorted;
        InitShow(sorted);
        InitAttrRows(titles);
    }
    SetTitleInfo(cards);
    SetGroupTitlePanel(cards);
    SetTitleIcon(WornTitle());
    SetAttrInfo();
    CheckRed(cards);
    ShowHint();
}

// Those with a card come first. The others stand as these swaps leave them, not in the table's order.
void XTitlePage::SortTitle(Titles& titles, const TitleCards& cards) {
    auto hasCard = [&cards](const XCfgTitle* title) { return cards.Find(title->id()) != nullptr; };
    for (size_t a = 0; cards.HasAny() && a < titles.size(); ++a) {
        for (size_t i = a + 1; i < titles.size(); ++i) {
            if (!hasCard(titles[a]) && hasCard(titles[i]))
                std::swap(titles[a], titles[i]);
        }
    }
}

void XTitlePage::InitShow(const Titles& titles) {
    XUtil::DestoryChildren(&GainTitelGrid->Owner());
    TitleWidgetList.clear();
    for (const XCfgTitle* title : titles) {
        TitleItemInit& row = AddRow(TitleWidgetList, TitleItem.Get(), &GainTitelGrid->Owner(), *title);
        row.SetBg(static_cast<int>(TitleWidgetList.size()) - 1);
        OnTap(row.Tick, {this, [this, id = title->id()] { OnClickTitleEquip(id); }});
    }
    GainTitelGrid->Reposition();
}

TitleItemInit& XTitlePage::AddRow(std::vector<std::unique_ptr<TitleItemInit>>& rows, const SceneObject* pattern,
                                  SceneObject* parent, const XCfgTitle& title) {
    SceneObject* object = XUtil::Instantiate(pattern, parent);
    object->SetActive(true);
    OnTap(object, {this, [this, &title] { Tip.ShowTitle(title); }});
    TitleItemInit& row = *rows.emplace_back(std::make_unique<TitleItemInit>());
    row.Init(object, title);
    return row;
}

void XTitlePage::SetTitleInfo(const TitleCards& cards) {
    for (const std::unique_ptr<TitleItemInit>& row : TitleWidgetList) {
        bool hasCard = cards.Find(row->TitleId) != nullptr;
        row->SetAcquire(true, hasCard);
        row->SetWearable(!hasCard);
        row->SetWorn(row->TitleId == WornTitle());
    }
}

void XTitlePage::SetTitleIcon(int titleId) {
    const XCfgTitle* title = titleId != 0 ? XCfgTitleMgr::SP().GetConfig(titleId) : nullptr;
    if (!TitleIcon || (titleId != 0 && !title))
        return;
    TitleIcon->Owner().SetActive(title != nullptr);
    if (!title)
        return;
    TitleIcon->SetPictureName(std::string(title->SpriteName()));
    TitleIcon->TakeOwnSize();
}

void XTitlePage::CheckRed(const TitleCards& cards) {
    XIconTipManager::SP().RelRef(tagIconTip::enRoleTitle);
    if (std::ranges::any_of(TitleCfg, [&](const XCfgTitle* title) { return cards.Find(title->id()) != nullptr; }))
        XIconTipManager::SP().AddRef(tagIconTip::enRoleTitle);
}

void XTitlePage::OnClickTitleEquip(int titleId) {
    bool isWorn = titleId == WornTitle();
    TitleFunction::ChangeTitle(isWorn ? 0 : static_cast<uint16_t>(titleId));
}

// --- What they add ---

// One row for each attribute of the titles that are listed.
void XTitlePage::InitAttrRows(const Titles& titles) {
    XUtil::DestoryChildren(&PropertyGrid->Owner());
    AttrWidgetList.clear();
    for (const XCfgTitle* title : titles) {
        for (uint8_t id : title->AttrType()) {
            const XCfgAttrID* attribute = XCfgAttrIDMgr::SP().GetConfig(id);
            if (!attribute || std::ranges::find(AttrWidgetList, id, &AttrItemWidget::attribute) != AttrWidgetList.end())
                continue;
            SceneObject* row = XUtil::Instantiate(TitleAtt.Get(), &PropertyGrid->Owner());
            row->SetActive(true);
            Write(row, "Property", std::string(attribute->bufftype()));
            AttrWidgetList.push_back({id, XComponentUtil::FindChildComponent<Label>(row, "Value")});
        }
    }
    PropertyGrid->Reposition();
}

// Titles of another class count, too.
void XTitlePage::SetAttrInfo() {
    std::vector<float> totals(AttrWidgetList.size());
    for (const TitleInfo& own : XTitleManager::SP().GetTitleList()) {
        const XCfgTitle* title = XCfgTitleMgr::SP().GetConfig(own.TitleId);
        for (size_t i = 0; title && title->CanGetAttr() != 0 && i < title->AttrType().size(); ++i) {
            auto row = std::ranges::find(AttrWidgetList, title->AttrType()[i], &AttrItemWidget::attribute);
            if (row != AttrWidgetList.end())
                totals[static_cast<size_t>(row - AttrWidgetList.begin())] += title->AttrValue()[i];
        }
    }
    for (size_t i = 0; i < totals.size(); ++i) {
        const AttrItemWidget& row = AttrWidgetList[i];
        if (row.Val)
            row.Val->SetText(XItemTip::GetAttrValue(XCfgAttrIDMgr::SP().GetConfig(row.attribute), totals[i]));
    }
}

// --- All titles ---

void XTitlePage::InitGroupTitlePanel() {
    const auto& rows = XCfgTitleMgr::SP().Rows();
    if (rows.empty())
        return;
    std::vector<SceneObject*> groups;
    for (std::string_view part : SplitAt(rows.front().GourpName(), ";")) {
        std::string name(part);
        SceneObject* group = groups.emplace_back(XUtil::Instantiate(TitlePanel.Get(), &AllTitleTable->Owner()));
        group->SetName(name);
        group->SetActive(true);
        Write(group, "0/Title", name);
    }
    for (const XCfgTitle& title : rows) {
        if (title.TitleGourp() >= groups.size() || !SuitsPlayer(title))
            continue;
        TitleItemInit& row = AddRow(TitleList, GroupTitleItem.Get(), groups[title.TitleGourp()], title);
        row.Root->SetName(std::to_string(title.Order())); // groups stand in the order of these names
        row.SetBg(static_cast<int>(TitleList.size()) - 1);
    }
    for (SceneObject* group : groups) {
        if (auto* table = group->GetComponent<Table>())
            table->Reposition();
    }
    AllTitleTable->Reposition();
}

void XTitlePage::SetGroupTitlePanel(const TitleCards& cards) {
    for (const std::unique_ptr<TitleItemInit>& row : TitleList)
        row->SetAcquire(XTitleManager::SP().Find(row->TitleId) != nullptr, cards.Find(row->TitleId) != nullptr);
}

// --- Tabs ---

void XTitlePage::ShowOwn() {
    if (IsMade())
        Choose(false);
}

void XTitlePage::Choose(bool isAll) {
    GainTitlePanel->SetActive(!isAll);
    AllTitlePanel->SetActive(isAll);
    AcquireBtn.SetChosen(!isAll);
    AlltitleBtn.SetChosen(isAll);
    if (isAll && TitleList.empty()) {
        InitGroupTitlePanel();
        SetGroupTitlePanel(TitleCards());
    }
    ShowHint();
}

void XTitlePage::ShowHint() {
    Non->SetActive(GainTitlePanel->IsActive() && TitleCfg.empty());
}

void XTitlePage::ClearItem() {
    for (SceneObject* list : {&GainTitelGrid->Owner(), &PropertyGrid->Owner(), &AllTitleTable->Owner()})
        XUtil::DestoryChildren(list);
    TitleWidgetList.clear();
    TitleList.clear();
    AttrWidgetList.clear();
    TitleCfg.clear();
}

DESCRIBE(XTitlePage) {
    CHILD(m_acquireTab).At("panel/topToggle/getTitle");
    CHILD(m_allTab).At("panel/topToggle/AllTitle");
    CHILD(GainTitlePanel);
    CHILD(TitleAtt).At("GainTitlePanel/TitleAtt");
    CHILD(TitleItem).At("GainTitlePanel/TitleItem");
    CHILD(PropertyGrid).At("GainTitlePanel/Property/grid");
    CHILD(GainTitelGrid).At("GainTitlePanel/scrollview/grid");
    CHILD(Non).At("panel/None");
    CHILD(AllTitlePanel);
    CHILD(AllTitleTable).At("AllTitlePanel/TltleList/Table");
    CHILD(GroupTitleItem).At("AllTitlePanel/TitleItem");
    CHILD(TitlePanel).At("AllTitlePanel/TitlePanel");
    CHILD(TipsPanel).At("TitleTipsPanel");
}

} // namespace client
