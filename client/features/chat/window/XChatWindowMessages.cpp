// The list of the open tab: it fills bit by bit, then takes what comes.
#include <algorithm>
#include <utility>

#include "client/core/ask/GameText.h"
#include "client/core/Helper.h"
#include "client/features/chat/ChatChannels.h"
#include "client/features/chat/ChatFormat.h"
#include "client/features/chat/text/ChatTabs.h"
#include "client/features/chat/window/XChatWindow.h"
#include "client/features/chat/XChatManager.h"
#include "client/ui/Parts.h"
#include "engine/physics/BoxCollider.h"
#include "engine/widgets/motion/Tweens.h"

namespace client {

namespace {

constexpr std::string_view fillRoutine = "fill";
constexpr size_t mostRows = 50; // of a tab

} // namespace

// Only starts the filling, which DelayDisplayAll carries on over time. SelectTable is set first,
// since FillTab and CollectMissing read it to find the channel and the rows that are already
// there.
void XChatWindow::Display(ChatTable table) {
    XChatManager::SP().SelectTable = table;
    m_ChatPanel->IsLoadedAll = false;
    m_ChatPanel->HideNoSelectType();
    ShowPlaceholder(table);
    FillTab();
    m_ChatPanel->ShowSelectType();
}

void XChatWindow::FillTab() {
    int tab = FindTab(XChatManager::SP().SelectTable);
    CollectMissing(tab < 0 ? ChatType::ciChannelMax : TabAt(tab).channel);
    StartRoutine(DelayDisplayAll(), fillRoutine);
}

// Empties the queue in one go instead of leaving it to the routine, which CollectMissing has
// stopped.
void XChatWindow::DisplayAll(ChatType type) {
    m_ChatPanel->HideNoSelectType();
    CollectMissing(type);
    while (!m_filling.empty())
        AddNext();
    m_ChatPanel->ShowSelectType();
}

void XChatWindow::CollectMissing(ChatType type) {
    // Stopped before the queue is rebuilt, or an older fill would go on taking from it beside the
    // new one.
    StopRoutines(fillRoutine);
    m_filling.clear();
    const XChatManager& chat = XChatManager::SP();
    const ChannelMsg* messages = chat.GetCurChannelContents(type);
    SetShown(m_empty, !messages || messages->Count() == 0);
    if (!messages)
        return;
    const ChatPanel::ContentGrid* shown = m_ChatPanel->GetContentGrid(chat.SelectTable);
    for (const Message& vo : messages->GetMsgArray()) {
        // A message held by the lock comes in when SetLockState lets it go; queued here too, it
        // would stand twice. Rows already in the grid are known by their createTime.
        bool isHeld = std::ranges::find(_WaitToShowList, vo) != _WaitToShowList.end();
        if (!isHeld && (!shown || !shown->IsHas(vo->createTime)))
            m_filling.push_back({vo});
    }
}

// The queue must not be empty; both callers test that first.
void XChatWindow::AddNext() {
    Waiting next = std::move(m_filling.front());
    m_filling.pop_front();
    Add(next);
}

Routine XChatWindow::DelayDisplayAll() {
    constexpr int PageMaxItemCount = 6; // rows at once
    constexpr double pause = 0.01;
    for (int i = 0; !m_filling.empty(); ++i) {
        AddNext();
        // Pauses after rows 0, 6, 12 and so on: of 14 messages one comes first, then six, six and
        // the last. The queue is tested anew after a pause, so what UpdateCurTable appends
        // meanwhile is shown too.
        if (i % PageMaxItemCount == 0)
            co_await Seconds(pause);
    }
    m_ChatPanel->IsLoadedAll = true;
    co_await Seconds(pause);
    // The lock may have been set while the rows came in; then the list stays where its reader has
    // it.
    if (!_LockState)
        m_ChatPanel->ResetPosition();
}

void XChatWindow::UpdateCurTable(const Message& vo) {
    if (m_tab < 0 || vo->Type != TabAt(m_tab).channel)
        return;
    if (_LockState) {
        _WaitToShowList.push_back(vo);
        // When 60 have come, the last 50 are held, while the label counts all 60.
        if (_WaitToShowList.size() > mostRows)
            _WaitToShowList.pop_front();
        _NewMsg->SetActive(true);
        _NewMsgLabel->SetText(FormatText(ask::text(11286), ++m_heldCount));
    } else if (!m_filling.empty()) {
        // The tab is still filling, so it queues behind the older ones to keep the order.
        m_filling.push_back({vo, true});
    } else {
        Add({vo, true});
        m_ChatPanel->IsLoadedAll = true;
    }
}

void XChatWindow::Add(const Waiting& message) {
    ChatVo& vo = *message.vo;
    std::string line = FormatMessage(vo, ChatPanelType::Windows);
    if (line.empty())
        return;
    // Set on the shared message before the panel gets it. Rows from the backlog get false.
    vo.playsItself = message.isNew && IsRunning();
    m_ChatPanel->Add(line, ChatFormat::GetColorTableByChannel(vo.Type), vo.Type, vo.createTime, vo.Job, vo.Vip,
                     message.vo);
    SetShown(m_empty, false);
}

void XChatWindow::invokeResetPosition() {
    m_ChatPanel->ShowContentType();
    m_ChatPanel->ResetPosition();
}

// --- The lock ---

void XChatWindow::SetLockState(bool isLocked) {
    constexpr float fade = 0.1f;
    _NewMsg->SetActive(false);
    // The state changes before the slider is set below, so a call that came back from there would
    // end here.
    if (std::exchange(_LockState, isLocked) == isLocked)
        return;
    _LockOn->SetActive(isLocked);
    _LockOff->SetActive(!isLocked);
    AlphaTween::Begin(*_LockOn, fade, isLocked ? 1 : 0);
    AlphaTween::Begin(*_LockOff, fade, isLocked ? 0 : 1);
    // Value and turn come before the collider: its centre is worked out in the knob's own space,
    // which they change.
    _LockBtn->SetValue(isLocked ? 1 : 0);
    _LockPoint->SetLocalEuler({0, 0, isLocked ? 180 : 0});
    // The knob moves, but one can tap the whole switch.
    if (auto* touch = _LockPoint->GetComponent<BoxCollider>())
        touch->SetCenter({_LockPoint->PointToLocal(_LockBtn->Owner().Position()).x, touch->Center().y, 0});
    if (isLocked)
        return;
    m_heldCount = 0;
    // The list is emptied and the lock already open, so these go to the panel, or behind the queue
    // if the tab is still filling.
    for (const Message& vo : std::exchange(_WaitToShowList, {}))
        UpdateCurTable(vo);
}

void XChatWindow::DragScrollViewFunc(float value) {
    if (_LockState)
        return;
    // The first value of a drag is only remembered. From 0.9, a later 0.85 locks the list, while
    // 0.95 doesn't.
    if (!LockStartValue)
        LockStartValue = value;
    else if (value < *LockStartValue)
        SetLockState(true);
}

void XChatWindow::EndDragScrollViewFunc(float value) {
    LockStartValue.reset();
    if (value >= 1)
        SetLockState(false);
}

} // namespace client
