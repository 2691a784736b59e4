// The messages as scrolling lists: a single short one for the strip of the main screen, or one for each tab of the chat
// window. The oldest rows serve again for new messages. Messages are laid out once in a frame, and only those that
// stay: a thousand at once cost little.
#pragma once

#include <deque>
#include <memory>
#include <string>
#include <vector>

#include "client/features/chat/text/ChatItem.h"
#include "engine/objects/Routine.h"

namespace engine {
class ProgressBar;
class ScrollView;
} // namespace engine

namespace client {

class ChatGrid;

class ChatPanel : public Component {
    DESCRIBED(ChatPanel, Component)

public:
    using ChatPanelDragHandle = Callback<void(float)>; // with how far it is scrolled: 1 is the end

    struct Message {
        std::string content, itemColor;
        ChatType type = ChatType::ciChannelMax;
        int64_t tickTime = 0;
        uint8_t job = 0;
        int viplevel = 0;
        std::shared_ptr<ChatVo> chatVo;
    };

    class ContentGrid {
    public:
        int MaxCount = 50;
        ChatTable tableName = ChatTable::None;
        Ref<ScrollView> _UIScrollView;
        Ref<ChatGrid> grid;
        std::vector<Ref<ChatItem>> _ItemList; // the oldest first
        std::deque<Message> waiting;          // for the end of this frame

        bool IsHas(int64_t tickTime) const;
        void SetView(SceneObject& view);
        // To where it starts, after some time.
        Routine ResetPosition(float seconds);
    };

    ChatPanelDragHandle DragHandle, DragEndHandle;

    // --- What each row is told ---
    int CellHeight = 35;
    int MaxLineWidth = 1280;
    int PositionX = 10, PositionY = 0;
    int MaxCount = 50; // of the single list
    float item_spriteScale = 0.5f;
    float item_CustomOff = 0, item_FirsLineOff = 0;

    float scrollBarValue = 1; // where the single list stands after each message
    bool IsLoadedAll = false; // from now on, each new message scrolls the list of its tab to the end
    ChatPanelType ChatViewType = ChatPanelType::UI;

    // Once, after the component was added. Below it stand "ScrollView/ChatGrid", "ChatItem", "VoiceSignal", "TextBar".
    void Init();

    // On channel ciChannelMax into the single list, else into that of the selected tab. A message that a tab already
    // has isn't added again.
    void Add(const std::string& content, const std::string& itemColor, ChatType type, int64_t tickTime, uint32_t job,
             int viplevel, std::shared_ptr<ChatVo> chatVo);

    void Clear(); // the single list
    void clearPrefab() { Clear(); }
    void GridReposition();
    void ScrollBarReset();
    void UpdatePanel();
    void RefreshRedTips();
    void ExitChatFunc() {}

    // --- The lists of the tabs ---
    void ShowContentType(); // only that of the selected tab
    void ShowSelectType();
    void HideNoSelectType();
    void ResetPosition();                         // of the selected one, to its end
    ContentGrid* GetContentGrid(ChatTable table); // none before its first message

    SceneObject* ScrollObject() const; // of the single list; tabs have copies
    const std::vector<Ref<ChatItem>>& ItemList() const { return m_single._ItemList; }

    void OnStart() override;
    void OnLateFrame() override;

private:
    ContentGrid& FindOrMakeGrid(ChatTable table);
    void LayOut(ContentGrid& list);
    ChatItem& TakeRow(ContentGrid& list);
    ChatItem& MakeRow(ContentGrid& list);
    void Fill(ChatItem& row, const Message& message);
    void ShowFirstLine();

    float ScrollValue() const;
    void DragScrollViewFunc();
    void EndDragScrollViewFunc();
    void OnBarChange(ProgressBar* bar, float value);

    Ref<SceneObject> chatCell, _VoiceSignalObj;
    Ref<ProgressBar> scrollBar;
    ContentGrid m_single;
    std::vector<std::unique_ptr<ContentGrid>> m_contentGrid;
    bool _IsEndDrag = false;
};

} // namespace client
