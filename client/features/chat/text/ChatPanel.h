// The messages as scrolling lists: a single short one for the strip of the main screen, or one for each tab of the chat
// window. The oldest rows serve again for new messages.
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "client/core/Question.h"
#include "client/features/chat/text/ChatItem.h"
#include "engine/objects/Routine.h"

namespace engine {
class ProgressBar;
class ScrollView;
} // namespace engine

namespace client {

class ChatGrid;
class ChatPanel;

namespace ask {
// Which channel was last chosen for showing; the lists begin with its tab.
inline constinit Question<ChatType()> currentChatChannel{"currentChatChannel"};
// Whether the window was opened for a whisper. Forgotten with the answer.
inline constinit Question<bool()> takeEnterPrivateTalk{"takeEnterPrivateTalk"};
inline constinit Question<bool()> hasGuildMembers{"hasGuildMembers"};
} // namespace ask

class ChatPanel : public Component {
    DESCRIBED(ChatPanel, Component)

public:
    using ChatPanelDragHandle = Callback<void(float)>; // with the value of the scroll bar

    // The list of a tab.
    class ContentGrid {
    public:
        static constexpr int MaxCount = 50;

        bool IsHas(int64_t tickTime) const;
        Routine ResetPosition(float seconds);

        ChatTable tableName = ChatTable::None;
        Ref<ScrollView> _UIScrollView;
        Ref<ChatGrid> grid;
        std::vector<Ref<ChatItem>> _ItemList; // the oldest first
    };

    ChatPanelDragHandle DragHandle, DragEndHandle;

    // --- What each row is told ---
    int CellHeight = 35;
    int MaxLineWidth = 1280;
    int PositionX = 10, PositionY = 0;
    int MaxCount = 50; // of the single list
    float item_spriteScale = 0.5f;
    float item_CustomOff = 0, item_FirsLineOff = 0;

    float scrollBarValue = 1;
    bool IsLoadedAll = false; // from now on, each new message scrolls its list to the end
    ChatPanelType ChatViewType = ChatPanelType::UI;

    // Once, after the component was added. Below it stand "ScrollView/ChatGrid", "ChatItem", "VoiceSignal", "TextBar".
    void Init();

    // On channel ciChannelMax into the single list, else into that of the selected tab. A message that a tab already
    // shows isn't added again.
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
    void ResetPosition(); // of the selected one, to its end
    ContentGrid* GetContentGrid(ChatTable table);

    SceneObject* ScrollObject() const; // the single list's; tabs have copies
    const std::vector<Ref<ChatItem>>& ItemList() const { return _ItemList; }

    void OnStart() override;

private:
    std::vector<Ref<ChatItem>> _ItemList; // the oldest first
    std::vector<std::unique_ptr<ContentGrid>> m_contentGrid;
};

} // namespace client
