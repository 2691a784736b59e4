/*
 * Collects chat messages and turns them into rows once a frame. Add only puts a message into the
 * waiting queue of a list; OnLateFrame then takes a row for each, fills it and places the rows
 * together. Messages of type ciChannelMax go to m_single, the others to the list of the tab
 * selected at that moment, made on first need as a copy of the single list's view. Init must
 * therefore come before the first message. The tab methods show, hide and scroll these lists,
 * while drags and the bar report how far the view is scrolled.
 */
#include "client/features/chat/text/ChatPanel.h"

#include <algorithm>
#include <utility>

#include "client/core/ask/Guild.h"
#include "client/core/XEventManager.h"
#include "client/features/chat/text/ChatState.h"
#include "client/features/chat/text/ChatTabs.h"
#include "client/features/chat/text/RichTextProcessing.h"
#include "client/script/LuaCalls.h"
#include "client/ui/Parts.h"
#include "client/ui/widgets/ChatGrid.h"
#include "engine/physics/BoxCollider.h"
#include "engine/widgets/lists/ScrollView.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/ProgressBar.h"
#include "engine/widgets/TouchListener.h"
#include "engine/widgets/Widget.h"

namespace client {

// --- The lists ---

bool ChatPanel::ContentGrid::IsHas(int64_t tickTime) const {
    // Waiting messages count too, or one that arrives twice within a frame would get two rows.
    auto isIt = [tickTime](const auto& shown) { return shown.tickTime == tickTime; };
    return std::ranges::any_of(waiting, isIt) ||
           std::ranges::any_of(_ItemList, [&](const Ref<ChatItem>& row) { return row && isIt(*row); });
}

void ChatPanel::ContentGrid::SetView(SceneObject& view) {
    SceneObject* rows = view.Find("ChatGrid");
    _UIScrollView = view.GetComponent<ScrollView>();
    grid = rows ? rows->GetOrAddComponent<ChatGrid>() : nullptr;
    if (!_UIScrollView || !grid)
        return;
    // All others lie between the first and the last one.
    _UIScrollView->wholeContent = [&view, rows] {
        // The children stand in the order of the messages, because TakeRow moves each used row it
        // hands out to the end. Hidden rows are skipped, and a list without visible ones has empty
        // bounds.
        auto isShown = [](const SceneObject* row) { return row->IsActive(); };
        auto first = std::ranges::find_if(rows->Children(), isShown);
        if (first == rows->Children().end())
            return Bounds();
        auto last = std::ranges::find_if(rows->Children().rbegin(), rows->Children().rend(), isShown);
        Bounds bounds = WidgetBounds(**first, view);
        bounds.Add(WidgetBounds(**last, view));
        constexpr float margin = 6; // or the view's soft edge takes the foot of the last bubble
        bounds.min.y -= margin;
        return bounds;
    };
    _UIScrollView->measuresWidgets = false;
}

Routine ChatPanel::ContentGrid::ResetPosition(float seconds) {
    Ref<ScrollView> view = _UIScrollView; // the list may go meanwhile
    co_await Seconds(seconds);
    if (view)
        view->ResetPosition();
}

void ChatPanel::Init() {
    if (SceneObject* view = Owner().Find("ScrollView"))
        m_single.SetView(*view);
    chatCell = Owner().Find("ChatItem");
    _VoiceSignalObj = Owner().Find("VoiceSignal");
    for (const Ref<SceneObject>& part : {chatCell, _VoiceSignalObj}) {
        SetShown(part, false);
    }
    SceneObject* bar = Owner().Find("TextBar");
    scrollBar = bar ? bar->GetComponent<ProgressBar>() : nullptr;
    if (scrollBar)
        scrollBar->onChange.AddOnce({this, &ChatPanel::OnBarChange});
}

void ChatPanel::OnStart() {
    ChatType channel = ask::takeEnterPrivateTalk() ? ChatType::ciChannelSecret : ask::currentChatChannel();
    // Guild and team tabs open only for members; for others, and when FindTab gives a negative
    // index, tab 0 is chosen.
    bool isOpen = channel == ChatType::ciChannelGuild  ? ask::isInGuild()
                  : channel == ChatType::ciChannelTeam ? lua::TeamManager::CIsInTeam()
                                                       : true;
    SendEvent(EEvent::Chat_InitLabel, isOpen ? std::max(FindTab(channel), 0) : 0);
}

ChatPanel::ContentGrid* ChatPanel::GetContentGrid(ChatTable table) {
    auto list = std::ranges::find(m_contentGrid, table, &ContentGrid::tableName);
    return list == m_contentGrid.end() ? nullptr : list->get();
}

ChatPanel::ContentGrid& ChatPanel::FindOrMakeGrid(ChatTable table) {
    if (ContentGrid* list = GetContentGrid(table))
        return *list;
    ContentGrid& list = *m_contentGrid.emplace_back(std::make_unique<ContentGrid>());
    list.tableName = table;
    IsLoadedAll = false;
    // Without a view to copy the list has no grid, and LayOut drops what waits in it.
    if (SceneObject* first = ScrollObject()) {
        SceneObject* view = Copy(*first, &Owner());
        view->SetLocalPosition(first->LocalPosition());
        view->SetName("ScrollView" + std::to_string(static_cast<int>(table)));
        view->SetActive(true);
        list.SetView(*view);
    }
    return list;
}

// --- Messages ---

void ChatPanel::Add(const std::string& content, const std::string& itemColor, ChatType type, int64_t tickTime,
                    uint32_t job, int viplevel, std::shared_ptr<ChatVo> chatVo) {
    // The single list takes repeats too, and its limit is renewed with each message, as MaxCount
    // may have changed. The tab lists skip a message whose tickTime they already have.
    bool isSingle = type == ChatType::ciChannelMax;
    ContentGrid& list = isSingle ? m_single : FindOrMakeGrid(ask::selectedChatTable());
    if (isSingle)
        list.MaxCount = MaxCount;
    else if (list.IsHas(tickTime))
        return;
    list.waiting.push_back(
        {content, itemColor, type, tickTime, static_cast<uint8_t>(job), viplevel, std::move(chatVo)});
    // More could not stay on rows anyway: with a MaxCount of 50 the 51st waiting message pushes
    // out the first.
    if (std::ssize(list.waiting) > list.MaxCount)
        list.waiting.pop_front();
}

void ChatPanel::OnLateFrame() {
    if (!m_single.waiting.empty()) {
        LayOut(m_single);
        UpdatePanel();
    }
    for (const std::unique_ptr<ContentGrid>& list : m_contentGrid) {
        if (list->waiting.empty())
            continue;
        LayOut(*list);
        if (IsLoadedAll && list->_UIScrollView)
            list->_UIScrollView->ResetPosition();
    }
}

void ChatPanel::LayOut(ContentGrid& list) {
    std::deque<Message> messages = std::exchange(list.waiting, {});
    if (!chatCell || !list.grid)
        return;
    for (const Message& message : messages) {
        // Asked before TakeRow, which puts the new row at the back of _ItemList; afterwards this
        // would be the new row itself.
        int bubble = list._ItemList.empty() ? 0 : list._ItemList.back()->BubbleBelow();
        ChatItem& row = TakeRow(list);
        row.bubbleAbove = bubble;
        Fill(row, message);
    }
    list.grid->Reposition();
}

// A hidden row comes first, then a new one while there are fewer than MaxCount, and at last the
// oldest row gives up its message. Rotation keeps the list sorted from old to new: when A is taken
// from A, B, C, the order becomes B, C, A.
ChatItem& ChatPanel::TakeRow(ContentGrid& list) {
    std::vector<Ref<ChatItem>>& rows = list._ItemList;
    auto row = std::ranges::find_if(rows, [](const Ref<ChatItem>& item) { return !item->Owner().IsActive(); });
    if (row == rows.end() && std::ssize(rows) < list.MaxCount)
        return MakeRow(list);
    if (row == rows.end())
        row = rows.begin();
    std::rotate(row, row + 1, rows.end());
    rows.back()->Owner().SetActive(true);
    rows.back()->Owner().MakeLast();
    return *rows.back();
}

ChatItem& ChatPanel::MakeRow(ContentGrid& list) {
    SceneObject* object = Copy(*chatCell, &list.grid->Owner());
    object->SetActive(true);
    auto* row = object->GetOrAddComponent<ChatItem>();
    list._ItemList.push_back(row);
    for (SceneObject* part : {object, object->Find("back")}) {
        // In the chat window, drags that begin on a row or background with a collider are handed
        // on to the scroll view and reported to the panel.
        if (ChatViewType != ChatPanelType::Windows || !part || !part->GetComponent<BoxCollider>())
            continue;
        part->GetOrAddComponent<DragScroll>()->view = list._UIScrollView;
        TouchListener& touches = TouchListener::Of(*part);
        touches.onDrag.Set([this](SceneObject*, Vector2) { DragScrollViewFunc(); });
        touches.onDragEnd.Set([this](SceneObject*) { EndDragScrollViewFunc(); });
    }
    return *row;
}

void ChatPanel::Fill(ChatItem& row, const Message& message) {
    // Messages of the tabs are laid out as in the chat window, whatever ChatViewType says.
    row.ChatItemType = message.type == ChatType::ciChannelMax ? ChatViewType : ChatPanelType::Windows;
    row.tickTime = message.tickTime;
    row.mySpriteScale = item_spriteScale;
    row.customOff = item_CustomOff;
    row.firsLineOff = item_FirsLineOff;
    row.cellHeight = CellHeight;
    row.MaxLineWidth = MaxLineWidth;
    row.PositonX = PositionX;
    row.PositonY = PositionY;
    row.VoiceTemplate = _VoiceSignalObj;
    row.nameText = ParseTestOutName(message.content);
    row.MyChatType = message.type;
    row.ItemColor = message.itemColor;
    row.MyChatVo = message.chatVo;
    row.Job = message.job;
    row.VipLevel = message.viplevel;
    // Last, because it lays out the row from the fields above; nameText, for one, decides on which
    // side the speaker stands.
    row.SetText(message.content);
}

// --- Keeping them ---

void ChatPanel::Clear() {
    // Waiting messages have to go as well, or the next late frame would bring them back. The rows
    // stay hidden in the list, where TakeRow finds them first.
    m_single.waiting.clear();
    for (const Ref<ChatItem>& row : m_single._ItemList) {
        row->Owner().SetActive(false);
        row->Clear();
    }
    UpdatePanel();
}

void ChatPanel::UpdatePanel() {
    // The rows are placed first, since the share to scroll to refers to their whole height.
    GridReposition();
    ScrollBarReset();
}

void ChatPanel::GridReposition() {
    if (m_single.grid)
        m_single.grid->Reposition();
}

void ChatPanel::ScrollBarReset() {
    if (m_single._UIScrollView) {
        m_single._UIScrollView->ScrollToShare({0, scrollBarValue});
        ShowFirstLine();
    } else if (scrollBar) {
        scrollBar->SetValue(scrollBarValue);
    }
}

// Of a newest message that is higher than the view: it tells who speaks, and where.
void ChatPanel::ShowFirstLine() {
    ScrollView& view = *m_single._UIScrollView;
    auto* panel = view.GetComponent<Panel>();
    RichTextProcessing* text =
        m_single._ItemList.empty() || !m_single._ItemList.back() ? nullptr : m_single._ItemList.back()->Processing();
    if (!panel || !text)
        return;
    Bounds words = WidgetBounds(text->Owner(), view.Owner());
    // Positive when the top of the text lies above the clipped area. With the area's top at 100
    // and the text's at 130, moving by -30 brings the first line to the edge.
    float hidden = words.max.y - (panel->ClipCenter().y + panel->ClipOffset().y + panel->ClipSize().y / 2);
    if (!words.IsEmpty() && hidden > 0)
        view.MoveBy({0, -hidden, 0});
}

void ChatPanel::RefreshRedTips() {
    auto refresh = [](const ContentGrid& list) {
        for (const Ref<ChatItem>& row : list._ItemList)
            row->RefreshRedTips();
    };
    refresh(m_single);
    for (const std::unique_ptr<ContentGrid>& list : m_contentGrid)
        refresh(*list);
}

// --- Tabs ---

void ChatPanel::ShowContentType() {
    HideNoSelectType();
    ShowSelectType();
}

void ChatPanel::ShowSelectType() {
    // A tab without messages may have no list yet, so there is nothing to switch on; the first
    // message makes one that is visible from the start.
    ContentGrid* list = GetContentGrid(ask::selectedChatTable());
    if (list && list->_UIScrollView)
        list->_UIScrollView->Owner().SetActive(true);
}

void ChatPanel::HideNoSelectType() {
    ChatTable selected = ask::selectedChatTable();
    for (const std::unique_ptr<ContentGrid>& list : m_contentGrid) {
        if (list->tableName != selected && list->_UIScrollView)
            list->_UIScrollView->Owner().SetActive(false);
    }
}

void ChatPanel::ResetPosition() {
    ContentGrid* list = GetContentGrid(ask::selectedChatTable());
    if (!list || !list->grid || !list->_UIScrollView)
        return;
    list->grid->Reposition();
    // The tabs share one bar, so the selected list takes it over each time.
    list->_UIScrollView->verticalBar = scrollBar;
    list->_UIScrollView->ResetPosition();
}

// --- Scrolling ---

SceneObject* ChatPanel::ScrollObject() const {
    return m_single._UIScrollView ? &m_single._UIScrollView->Owner() : nullptr;
}

float ChatPanel::ScrollValue() const {
    auto* self = const_cast<ChatPanel*>(this);
    const ContentGrid* list = self->GetContentGrid(ask::selectedChatTable());
    const ScrollView* view = (list ? *list : m_single)._UIScrollView.Get();
    // A view that needs no scrolling counts as 1, the value OnBarChange waits for.
    return !view || !view->NeedsScrolling() ? 1 : view->ScrolledShare().y;
}

void ChatPanel::DragScrollViewFunc() {
    DragHandle(ScrollValue());
}

void ChatPanel::EndDragScrollViewFunc() {
    _IsEndDrag = true;
    DragEndHandle(ScrollValue());
}

// It coasts on after the finger has left.
void ChatPanel::OnBarChange(ProgressBar*, float value) {
    // A bar at 0.97 reports nothing, at 1 it does. Until a first drag has ended, values that come
    // from elsewhere, such as ScrollBarReset, are not taken for the end of one.
    if (value >= 1 && _IsEndDrag)
        DragEndHandle(value);
}

DESCRIBE(ChatPanel) {
    METHOD(Init);
    METHOD(Clear);
    METHOD(GridReposition);
    METHOD(RefreshRedTips);
}

} // namespace client
