// The chat window: the messages of one channel at a time, and a line to write or speak there. While its list is locked,
// new messages wait, so that nothing moves under the eyes of whoever reads older ones.
#pragma once

#include <deque>
#include <memory>
#include <optional>
#include <string>

#include "client/features/chat/text/ChatPanel.h"
#include "client/features/chat/voice/TalkButton.h"
#include "client/features/chat/window/ChatPlayerMenu.h"
#include "client/features/chat/window/ChatSettings.h"
#include "client/features/chat/window/FacePanel.h"
#include "client/features/chat/window/TypedLinesMenu.h"
#include "client/ui/XUIBaseLogic.h"
#include "engine/widgets/inputs/Slider.h"
#include "engine/widgets/inputs/TextInput.h"
#include "engine/widgets/text/Label.h"

namespace client {

class XChatWindow : public XUIBaseLogic {
    DESCRIBED(XChatWindow, XUIBaseLogic)

public:
    using Message = std::shared_ptr<ChatVo>;

    bool Init() override;
    void Show() override;
    void Hide() override;
    void OnDestroy() override;
    void Exit(); // closes it for good

    // --- Tabs ---
    void ChangeTableOutsize(ChatTable table);

    // --- Messages: XChatWindowMessages.cpp ---
    void Display(ChatTable table);          // of that tab
    void UpdateCurTable(const Message& vo); // one has come
    void RefreshRedTips() { m_ChatPanel->RefreshRedTips(); }
    void Clear() { m_ChatPanel->Clear(); }
    bool LockState() const { return _LockState; }
    void SetLockState(bool isLocked);

    // --- What the player says: XChatWindowSend.cpp ---
    void SubmitChat();
    // Whether the line was a developer's word, which is carried out and goes nowhere.
    bool checkIsGMMsg(const std::string& cmd);
    void UpdateLogChat() { m_typedLines.UpdateLogChat(); }
    void OrderChat(); // he can type at once
    void HideBiaoQingUI() { m_faces.SetShow(false); }

    // --- For scripts, and templates with other buttons ---
    void DisplayAll(ChatType type);           // in the open tab, at once
    void OnCurrChatType(SceneObject* choice); // "Table0" to "Table4" choose where he speaks
    void OnToggleChat(SceneObject* input, bool isTyping);
    void _initBrow() { m_faces.FillAll(); }

    // --- The menu of a player, beside a point of the world ---
    void setInfoPosition(const Vector3& position) { m_playerMenu.SetPosition(position); }
    void setInfo(bool isShow) { m_playerMenu.SetShow(isShow); }

private:
    struct Waiting {
        Message vo;
        bool isNew = false; // it came while the window was open
    };

    void BindParts();
    void BindLock();
    void ShowTexts();
    void InitLabel(int tab);
    void SelectTab(int tab);
    void ShowSendArea(bool canChat);
    void LimitSendSound(bool canSpeak);
    void ShowPlaceholder(ChatTable table);
    void OnClickCantChatFunc();

    void FillTab();
    void CollectMissing(ChatType type);
    void AddNext();
    Routine DelayDisplayAll();
    void Add(const Waiting& message);
    void invokeResetPosition();
    void DragScrollViewFunc(float value);
    void EndDragScrollViewFunc(float value);

    void SetBrow(const std::string& code);

    Ref<SceneObject> m_tabs, SendPanel, LimitSendPanel, _CantChat, _NewMsg, m_empty, m_content;
    Ref<SceneObject> mCloseBtn, CloseBox, mButtonSend, mButtonBrow, mButtonFun, m_talkSwitch, m_linesSwitch, TipsWin;
    Ref<Label> _CantChatLabel, _NewMsgLabel;
    Ref<TextInput> mInputChat;
    Ref<Slider> _LockBtn;
    Ref<SceneObject> _LockOff, _LockOn, _LockPoint;
    Ref<ChatPanel> m_ChatPanel;

    FacePanel m_faces;
    ChatSettings m_settings;
    ChatPlayerMenu m_playerMenu;
    TypedLinesMenu m_typedLines;

    int m_tab = -1;
    int LimitFaceCount = 0;        // faces chosen since the last line
    std::deque<Waiting> m_filling; // what the tab still lacks, the oldest first
    bool _LockState = false;
    std::deque<Message> _WaitToShowList; // held by the lock; of many, only those that will stay
    int m_heldCount = 0;
    std::optional<float> LockStartValue; // where the list stood when the finger began to drag it
};

} // namespace client
