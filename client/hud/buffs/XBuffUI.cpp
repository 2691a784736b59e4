/*
 * Shows one cell for each effect, copied from a hidden model, and keeps the cells in mBuffCells.
 * CreateBuffItem builds the whole list anew; after that OnFrame rewrites the times and
 * RefreshLeftCount the descriptions in place. Counts of uses stay in m_leftCounts across rebuilds,
 * so a new cell can show the last known one. A tap on the close button or a press outside the
 * inner box sends the event that ends the window.
 */
#include "client/hud/buffs/XBuffUI.h"

#include <algorithm>

#include "client/core/time/TimeUtils.h"
#include "client/core/XEventManager.h"
#include "client/tables/XStringManager.h"
#include "client/toolbox/XUtil.h"
#include "client/ui/Parts.h"
#include "client/ui/services/UITools.h"
#include "client/ui/widgets/BoxEventPierce.h"
#include "client/ui/XUIDynamicAtlas.h"
#include "engine/objects/Frame.h"
#include "engine/physics/Collider.h"
#include "engine/widgets/ProgressBar.h"
#include "protocol/Buff.h"
#include "tables/XCfgBuff.h"
#include "ui/EUIPanel.h"

namespace client {

namespace {

constexpr int titleText = 12075, timesText = 15455, endsInText = 1087, nothingText = 620900;
constexpr float rowsInView = 3;

std::string LeftTimeOf(double endTime) {
    if (endTime == XBuff::forever)
        return {};
    // The fraction is cut off: with 12.7 seconds left the text is made for 12.
    int seconds = static_cast<int>(endTime - Frame::Time());
    return std::string(XStringManager::SP().GetString(endsInText)) + *TimeUtils::GetRemainTime(seconds, true);
}

} // namespace

bool XBuffUI::Init() {
    XUIBaseLogic::Init();
    m_ScrollView->onDragEnd.Set({this, &XBuffUI::onDragView});
    OnTap(CloseBtn, {this, &XBuffUI::OnClickClose});
    Box->SetLayer(0);
    Box->GetOrAddComponent<BoxEventPierce>()->onPress = {this, &XBuffUI::onPressBox};
    // The model stays hidden for good, since only its copies are switched on in AddCell; the
    // arrows wait for the end of a first drag.
    for (SceneObject* hidden : {m_BuffItem.Get(), UpArrow.Get(), DownArrow.Get()})
        hidden->SetActive(false);
    UITools::SetLabel(&Owner(), "other/title", titleText);
    UITools::SetLabel(&Owner(), "other/nothing", nothingText);
    return true;
}

void XBuffUI::OnFrame() {
    XUIBaseLogic::OnFrame();
    // The times are rewritten about once a second, not on each frame.
    if (Frame::Time() < m_nextUpdate)
        return;
    m_nextUpdate = Frame::Time() + 1;
    ShowingBuffUI();
}

// --- The list ---

void XBuffUI::CreateBuffItem(std::vector<XBuffOper::Buff> buffs) {
    for (const BuffCell& cell : std::exchange(mBuffCells, {}))
        cell.Root->Destroy();
    // Effects without a table row must go first, because the sort and AddCell use the row
    // unchecked.
    std::erase_if(buffs, [](const XBuffOper::Buff& buff) { return !buff->CfgBuff(); });
    // By the table's order, then by end time; equal ones stay as they came. Orders and ends (2,
    // 50), (1, 90), (1, 40) become (1, 40), (1, 90), (2, 50).
    std::ranges::stable_sort(buffs, {}, [](const XBuffOper::Buff& buff) {
        return std::pair(buff->CfgBuff()->SortOrder(), buff->endTime); // what never ends comes first
    });
    for (const XBuffOper::Buff& buff : buffs)
        AddCell(*buff, *buff->CfgBuff());
    Nothing->SetActive(buffs.empty());
    m_Grid->Reposition();
    m_ScrollView->ResetPosition();
}

void XBuffUI::AddCell(const XBuff& buff, const XCfgBuff& row) {
    SceneObject* root = XUtil::Instantiate(m_BuffItem.Get(), &m_Grid->Owner());
    BuffCell cell{root, root->Find("desc")->GetComponent<Label>(), root->Find("lefttime")->GetComponent<Label>(),
                  buff.BuffId, buff.endTime};
    Write(root, "title", std::string(row.Name()));
    cell.Content->SetText(DescriptionOf(buff, row));
    cell.LeftTime->SetText(LeftTimeOf(buff.endTime));
    XUIDynamicAtlas::SP().SetSprite(root->Find("icon")->GetComponent<Sprite>(), static_cast<int>(row.IconAtlasID()),
                                    std::string(row.Icon()));
    root->SetActive(true);
    mBuffCells.push_back(cell);
    // RefreshLeftCount reaches only cells in mBuffCells, so the cell is added before its count is
    // asked for.
    if (row.Group() == continueBuffGroup)
        BuffFunction::GetBuffLeftCount(buff.BuffId);
}

// For continueBuffGroup the row's text takes the uses left, or "…" until a count is known. For
// other groups a note with the number of times is added from two upwards.
std::string XBuffUI::DescriptionOf(const XBuff& buff, const XCfgBuff& row) const {
    if (row.Group() == continueBuffGroup) {
        auto count = m_leftCounts.find(buff.BuffId);
        return FormatText(row.Desc(), count == m_leftCounts.end() ? "…" : std::to_string(count->second));
    }
    std::string text(row.Desc());
    return buff.valueAddTimes > 1 ? text + XStringManager::SP().Format(timesText, buff.valueAddTimes) : text;
}

void XBuffUI::RefreshLeftCount(int16_t buffId, int count) {
    // Tables and cells use unsigned numbers, so one above 32767 comes in negative: -25536 is 40000
    // again.
    auto id = static_cast<uint16_t>(buffId);
    const XCfgBuff* row = XCfgBuffMgr::SP().GetConfig(id);
    if (!row || count == -1)
        return;
    // Kept even when no cell shows this effect, for DescriptionOf to use at the next rebuild.
    m_leftCounts[id] = count;
    for (const BuffCell& cell : mBuffCells) {
        if (cell.nBuffID == id)
            cell.Content->SetText(FormatText(row->Desc(), count));
    }
}

void XBuffUI::ShowingBuffUI() {
    for (const BuffCell& cell : mBuffCells)
        cell.LeftTime->SetText(LeftTimeOf(cell.EndTime));
}

void XBuffUI::onDragView(ScrollView* view) {
    // The shares below divide by the number of cells, so an empty list leaves here.
    if (!view->verticalBar || mBuffCells.empty())
        return;
    auto count = static_cast<float>(mBuffCells.size());
    float scrolled = view->verticalBar->Value();
    // With six cells the up arrow shows once the bar is past 3/6 = 0.5, and the down arrow while
    // it is below 1 - 1/6, about 0.83. With three cells or fewer the first limit is held at 1.
    UpArrow->SetActive(scrolled > std::min(1.0f, rowsInView / count));
    DownArrow->SetActive(1 / count < 1 - scrolled);
}

// --- Its end ---

void XBuffUI::OnClickClose(SceneObject*) {
    SendEvent(EEvent::UI_Destory, EUIPanel::eBuffUI);
}

void XBuffUI::onPressBox(bool isPress, Vector3 place) {
    const Bounds& inside = InsideBox->GetComponent<Collider>()->WorldBounds();
    // Moved to the depth of the inner box, so that only x and y decide whether the press was
    // inside.
    place.z = inside.Center().z;
    if (isPress && !inside.Contains(place))
        OnClickClose(nullptr);
}

DESCRIBE(XBuffUI) {
    CHILD(m_ScrollView).At("scrollview");
    CHILD(m_Grid).At("scrollview/grid");
    CHILD(m_BuffItem).At("buffitem");
    CHILD(Box).At("box");
    CHILD(InsideBox).At("insidebox");
    CHILD(UpArrow).At("other/uparrow");
    CHILD(DownArrow).At("other/downarrow");
    CHILD(CloseBtn).At("other/close");
    CHILD(Nothing).At("other/nothing");
    METHOD(RefreshLeftCount);
}

} // namespace client
