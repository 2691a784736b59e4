/*
 * Shows the operator's notices in a window: a column of buttons, and the title, text and day for
 * the one that is picked. InitData takes a board, makes a button for each entry and picks the
 * first through SetLabelPageIdx, where a tap on a button ends too. SetOpen swaps the window with
 * its small icon. Init must run before InitData, because it empties the labels that InitData
 * fills.
 */
#include "client/login/news/XNoticeUI.h"

#include "client/app/LoginLog.h"
#include "client/app/PlatformSDKInterface.h"
#include "client/app/XLogicWorld.h"
#include "client/core/time/DateTime.h"
#include "client/core/XEventManager.h"
#include "client/resources/start/AppLoader.h"
#include "client/toolbox/XUtil.h"
#include "client/ui/Parts.h"
#include "client/ui/services/UITools.h"
#include "engine/widgets/ScreenAnchor.h"
#include "ui/EUIPanel.h"

namespace client {

namespace {

constexpr int newsText = 11561, accountText = 11747, nothingText = 614004;

void Report(int state, int page) {
    LoginLog::getLogger().sendLog(state, page);
}

// Makes room for the button beside it.
void MoveAside(const SceneObject& icon) {
    // In pixels, to the left. The shift is added to the present offset, so a second call would
    // move the icon another 70.
    constexpr float way = 70;
    if (auto* anchor = icon.GetComponent<ScreenAnchor>())
        anchor->SetPixelOffset(anchor->PixelOffset() - Vector2(way, 0));
}

} // namespace

bool XNoticeUI::Init() {
    XUIBaseLogic::Init();
    UITools::SetLabel(&Owner(), "BigUI/RootWin/UIDesc", newsText);
    UITools::SetLabel(&Owner(), "icon/Label", newsText);
    UITools::SetLabel(&Owner(), "swicthAccount/Label", accountText);
    UITools::SetLabel(&Owner(), "BigUI/Nothing", nothingText);
    // Clears whatever text the layout carries, as an empty board writes nothing into these labels
    // later.
    for (Label* label : {mLblTitle.Get(), mLblContent.Get(), mLblTime.Get()})
        label->SetText("");
    SetOpen(false);
    m_switchAccount->SetActive(AppLoader::IsGangTai() && XLogicWorld::SP().IsInLoginScene());
    if (AppLoader::IsGangTai())
        MoveAside(*iconBtn);
    OnTap(iconBtn, {this, &XNoticeUI::OnClickIcon});
    OnTap(m_exit, {this, &XNoticeUI::OnClickClose});
    OnTap(m_switchAccount, {this, &XNoticeUI::OnSwitchAccount});
    return true;
}

void XNoticeUI::SetOpen(bool isOpen) {
    BigUI->SetActive(isOpen);
    iconBtn->SetActive(!isOpen);
}

// --- The list ---

void XNoticeUI::InitData(std::shared_ptr<const NoticeBoard> board) {
    // The board is shared and const: the window keeps it alive even after the controller has gone
    // on to a newer one.
    mDict = std::move(board);
    mNoticeLabels.clear();
    XUtil::DestoryChildren(&m_list->Owner());
    for (const auto& [position, notice] : *mDict)
        AddButton(position, notice.leftLabel);
    m_list->Reposition();
    m_nothing->SetActive(mDict->empty());
    // The map is sorted, so this is the lowest position. It need not be 0.
    if (!mDict->empty())
        SetLabelPageIdx(mDict->begin()->first);
}

void XNoticeUI::AddButton(int position, const std::string& label) {
    SceneObject* button = Copy(*m_buttonModel, &m_list->Owner());
    // Must come before Light below, which finds the button through this map.
    mNoticeLabels[position] = button;
    button->SetName(std::to_string(position));
    button->SetActive(true);
    Write(button, "notice_Label", label);
    Light(position, false);
    OnTap(button, {this, [this, position] {
                       // Pages of the notices are reported from 3 upwards: position 2 goes out as
                       // page 5.
                       constexpr int firstPage = 3;
                       SetLabelPageIdx(position);
                       Report(1, position + firstPage);
                   }});
}

void XNoticeUI::Light(int position, bool isLit) {
    // A position without a button is normal here: -1 before the first pick, or one left from an
    // earlier board.
    auto button = mNoticeLabels.find(position);
    if (button == mNoticeLabels.end() || !button->second)
        return;
    for (const char* part : {"seleBg", "seleEff"})
        button->second->Find(part)->SetActive(isLit);
}

void XNoticeUI::SetLabelPageIdx(int posIdx) {
    if (!mDict || !mDict->contains(posIdx))
        return;
    // Off before on: when the open notice is tapped again both calls hit the same button, and the
    // other order would leave it dark.
    Light(mPageIdx, false);
    Light(posIdx, true);
    mPageIdx = posIdx;
    const NoticeItem& notice = mDict->at(posIdx);
    mLblTitle->SetText(notice.title);
    mLblContent->SetText(notice.content);
    mLblTime->SetText(DateTime::Now().ToText("yyyy-MM-dd"));
    m_scroll->ResetPosition();
}

// --- Taps ---

void XNoticeUI::OnClickIcon(SceneObject*) {
    SetOpen(true);
    Report(1, 3);
}

bool XNoticeUI::Close() {
    // Asked before the closing, which changes the answer. OnBackKey passes it on as whether the
    // key was used up.
    bool isOpen = BigUI->IsActive();
    if (isOpen)
        OnClickClose(nullptr);
    return isOpen;
}

void XNoticeUI::OnClickClose(SceneObject*) {
    SetOpen(false);
    Report(3, 5);
    if (!XLogicWorld::SP().IsInLoginScene()) // elsewhere it has no button
        SendEvent(EEvent::UI_Hide, EUIPanel::eNoticeUI);
}

void XNoticeUI::OnSwitchAccount(SceneObject*) {
    XLogicWorld::SP().OnRequestSwitchAccount();
    PlatformSDKInterface::Instance().ClearLastTypeData();
}

DESCRIBE(XNoticeUI) {
    CHILD(iconBtn).At("icon");
    CHILD(BigUI);
    CHILD(mLblTitle).At("BigUI/Notice/notice_title");
    CHILD(mLblContent).At("BigUI/Notice/content_Scroll/notice_content");
    CHILD(mLblTime).At("BigUI/Notice/time");
    CHILD(m_scroll).At("BigUI/Notice/content_Scroll");
    CHILD(m_exit).At("BigUI/ExitBtn");
    CHILD(m_switchAccount).At("swicthAccount");
    CHILD(m_nothing).At("BigUI/Nothing");
    // Stands outside the list, so emptying the list in InitData leaves the model in place.
    CHILD(m_buttonModel).At("notice_Btn");
    CHILD(m_list).At("BigUI/ClassList/LabelScrollView");
}

} // namespace client
