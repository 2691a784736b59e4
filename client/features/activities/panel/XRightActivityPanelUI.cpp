#include "client/features/activities/panel/XRightActivityPanelUI.h"

#include <algorithm>

#include "client/combat/autofight/XAutoFightManager.h"
#include "client/core/ask/GameText.h"
#include "client/core/ask/SidePanel.h"
#include "client/core/XComponentUtil.h"
#include "client/core/XEventManager.h"
#include "client/toolbox/CoroutineManager.h"
#include "client/ui/Parts.h"
#include "client/ui/services/XMainUIManager.h"
#include "client/world/entities/XMainPlayer.h"
#include "engine/objects/Frame.h"
#include "engine/widgets/lists/ScrollView.h"
#include "engine/widgets/motion/Tweens.h"

namespace client {

namespace {

constexpr int tipText = 13709;

struct PagePaths {
    const char *parent, *title, *grid;
};
constexpr PagePaths paths[] = {
    {"MsgPanel", "MsgPanel/title_Click/title", "MsgPanel/win/content/content_Scroll/Grid"},
    {"littleBg-0", "littleBg-0/title", "littleBg-0/scroll/Grid"},
};

} // namespace

// --- A row ---

void labelItem::initUI(SceneObject* transform) {
    XUIItemBase::initUI(transform);
    FillFromChildren(*this, *transform);
}

void labelItem::setData(const std::vector<std::string>& parts) {
    if (parts.size() < 3)
        return;
    _nameLabel->SetText(parts[0]);
    _levelLab->SetText(parts[1]);
    _stateLabel->SetText(parts[2]);
}

void labelItem::Light(bool isLit) {
    if (_ground)
        _ground->SetPictureName(isLit ? "popitem-highlight" : "popitem-normal");
}

// --- The panel ---

bool XRightActivityPanelUI::Init() {
    XUIBaseLogic::Init();
    for (size_t i = 0; i < m_pages.size(); ++i) {
        m_pages[i].parent = Owner().Find(paths[i].parent);
        m_pages[i].title = XComponentUtil::FindChildComponent<Label>(&Owner(), paths[i].title);
        m_pages[i].grid = XComponentUtil::FindChildComponent<Grid>(&Owner(), paths[i].grid);
    }
    OnTap(m_titleClick, {this, &XRightActivityPanelUI::OnClickShrinkBtn});
    m_tip->SetText(ask::text(tipText));
    return true;
}

void XRightActivityPanelUI::Show() {
    XUIBaseLogic::Show();
    XMainUIManager::SP().m_ActivityPanelState = 1;
    SendEvent(EEvent::GoldActivityPanelState, true);
    if (auto* view = m_contentScroll ? m_contentScroll->GetComponent<ScrollView>() : nullptr)
        view->ResetPosition();
}

void XRightActivityPanelUI::Hide() {
    XUIBaseLogic::Hide();
    XMainUIManager::SP().m_ActivityPanelState = 0;
    SendEvent(EEvent::GoldActivityPanelState, false);
}

void XRightActivityPanelUI::OnFrame() {
    XUIBaseLogic::OnFrame();
    if (Frame::Time() - m_countDownTick < 1)
        return;
    m_countDownTick = Frame::Time();
    ask::updateBossRows();
}

// --- What it shows ---

XRightActivityPanelUI::Page* XRightActivityPanelUI::FindPage(int page) {
    bool isThere = page >= 0 && static_cast<size_t>(page) < m_pages.size() && m_pages[static_cast<size_t>(page)].parent;
    return isThere ? &m_pages[static_cast<size_t>(page)] : nullptr;
}

void XRightActivityPanelUI::SetActivityInfo(uint8_t type, const std::string& infoStr, int page,
                                            const std::string& title) {
    Page* shown = FindPage(page);
    if (!shown || infoStr.empty())
        return;
    if (type == 0)
        return Rebuild(infoStr, *shown, title);
    for (const InfoRecord& record : InfoRecord::ReadChanges(infoStr)) {
        auto row = shown->rows.find(record.key);
        if (record.isLabel && row != shown->rows.end())
            row->second->setData(record.parts);
    }
}

void XRightActivityPanelUI::Rebuild(const std::string& infoStr, Page& page, const std::string& title) {
    for (Page& one : m_pages) {
        SetShown(one.parent, &one == &page);
    }
    RemoveRows(page);
    if (page.title)
        page.title->SetText(title);
    if (!page.grid)
        return;
    for (const InfoRecord& record : InfoRecord::ReadRows(infoStr)) {
        if (!page.rows.contains(record.key))
            page.rows.emplace(record.key, MakeRow(*page.grid, record));
    }
    page.grid->Reposition();
}

std::unique_ptr<labelItem> XRightActivityPanelUI::MakeRow(Grid& grid, const InfoRecord& record) {
    SceneObject* object = Copy(*_LabelItem);
    object->SetParentKeepLocal(&grid.Owner());
    object->SetActive(true);
    auto row = std::make_unique<labelItem>();
    row->initUI(object);
    if (!record.isLabel)
        return row;
    if (!record.name.empty())
        object->SetName(record.name);
    if (record.isClickable) {
        row->setData(record.parts);
        OnTap(object, {this, &XRightActivityPanelUI::OnClickLabel});
    }
    return row;
}

void XRightActivityPanelUI::RemoveRows(Page& page) {
    for (auto& [key, row] : page.rows) {
        if (row->gameObject)
            row->gameObject->Destroy();
    }
    page.rows.clear();
}

void XRightActivityPanelUI::RemoveRows() {
    for (Page& page : m_pages) {
        RemoveRows(page);
        SetShown(page.parent, false);
    }
}

// --- Taps ---

void XRightActivityPanelUI::OnClickLabel(SceneObject* row) {
    RowGoal goal = RowGoal::Of(row->Name());
    XMainPlayer* player = XMainPlayer::Get();
    if (goal.place && player) {
        constexpr int here = -1;
        player->GoHisOwnWay(*goal.place, here);
    }
    if (goal.boss) {
        m_way.Stop();
        m_way = CoroutineManager::StartCoroutine(FinBoss(*goal.boss));
    }
    for (const Page& page : m_pages) {
        for (const auto& [key, item] : page.rows)
            item->Light(item->gameObject == row);
    }
}

// After what he casts just now.
Routine XRightActivityPanelUI::FinBoss(int index) {
    XMainPlayer* player = XMainPlayer::Get();
    if (!player)
        co_return;
    XAutoFightManager::SP().IsAutoMoveDone = false;
    co_await Seconds(std::max(0.0, player->GetSkillLeftTime()));
    player->StopMove();
    player->GoHisOwnWay();
    ask::goToBossInRow(index);
}

void XRightActivityPanelUI::OnClickShrinkBtn(SceneObject*) {
    isPanelShow = !isPanelShow;
    SetShown(m_contentScroll, isPanelShow);
    SetShown(m_littleBg, isPanelShow);
    if (m_fold)
        m_fold->SetPictureName(isPanelShow ? "arrow_down" : "arrow_right");
}

// Others need its place, or give it back.
void XRightActivityPanelUI::tweenHandle(bool isAway) {
    constexpr float farAway = -99'360, seconds = 0.5f;
    Vector3 place(isAway ? farAway : 0, 0, 0);
    if (Owner().IsActiveInTree())
        PositionTween::Begin(Owner(), seconds, place);
    else
        Owner().SetLocalPosition(place);
}

DESCRIBE(labelItem) {
    CHILD(_nameLabel).At("Name");
    CHILD(_levelLab).At("Level");
    CHILD(_stateLabel).At("State");
    CHILD(_ground).At("item").Optional();
}

DESCRIBE(XRightActivityPanelUI) {
    CHILD(m_contentScroll).At("MsgPanel/win/content/content_Scroll").Optional();
    CHILD(m_littleBg).At("MsgPanel/win/content/littleBg").Optional();
    CHILD(m_titleClick).At("MsgPanel/title_Click").Optional();
    CHILD(m_fold).At("MsgPanel/title_Click/fold").Optional();
    CHILD(m_tip).At("MsgPanel/win/content/Tip/Label");
    CHILD(_LabelItem).At("MsgPanel/win/content/LabelItem");
}

} // namespace client
