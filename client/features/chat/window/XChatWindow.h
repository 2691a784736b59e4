// The chat window: the messages of one channel at a time, and a line to write or speak there. While its list is locked,
// new messages wait, so that nothing moves under the eyes of whoever reads older ones.
#pragma once

#include <deque>
#include <memory>
#include <optional>
#include <string>

#include "client/core/XEventManager.h"
#include "client/features/chat/text/ChatPanel.h"
#include "client/features/chat/voice/TalkButton.h"
#include "client/features/chat/window/ChatPlayerMenu.h"
#include "client/features/chat/window/ChatSettings.h"
#include "client/features/chat/window/FacePanel.h"
#include "client/features/chat/window/TypedLinesMenu.h"
#include "client/ui/XUIBaseLogic.h"
#include "engine/widgets/Slider.h"
#include "engine/widgets/TextInput.h"

namespace client {

class UICheckBoxColor;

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
    void Display(ChatTable table);

    // --- Messages ---
    void UpdateCurTable(const Message& vo); // one has come
    void RefreshRedTips() { m_ChatPanel->RefreshRedTips(); }
    void Clear() { m_ChatPanel->Clear(); }
    bool LockState() const { return _LockState; }
    void SetLockState(bool isLocked);

    // --- What the player says ---
    void SubmitChat();
    // Whether the line was a developer's word, which is carried out and goes nowhere.
    bool checkIsGMMsg(const std::string& cmd);
    void UpdateLogChat() { m_typedLines.UpdateLogChat(); }
    void OrderChat(); // the player can type at once
    void HideBiaoQingUI() { m_faces.Hide(); }

    // --- The menu of a player, beside a point of the world ---
    void setInfoPosition(const Vector3& position) { m_playerMenu.SetPosition(position); }
    void setInfo(bool isShow) { m_playerMenu.SetShow(isShow); }

private:
    struct Waiting {
        Message vo;
        bool isNew = false; // it came while the window was open
    };

    void BindParts();
    void NameTabs();

    // --- Tabs: XChatWindow.cpp ---
    void InitLabel(int tab);
    void SelectTab(int tab);
    void OpenTab(int tab);
    void SetChatState(bool canChat);
    void LimitSendSound(bool canSpeak);
    void OnClickCantChatFunc();

    // --- Messages: XChatWindowMessages.cpp ---
    Routine DelayDisplayAll();
    void Add(const Waiting& message);
    void ForgetWaiting();
    void invokeResetPosition();
    void ShowEmpty();
    void DragScrollViewFunc(float value);
    void EndDragScrollViewFunc(float value);
    void OnLockSliderFinishDrag(Slider* slider);
    void ShowLock();

    // --- What the player says: XChatWindowSend.cpp ---
    bool MayUseHorn(const std::string& line);
    static void GuideToGetHorn();
    void AddFace(const std::string& code);

    Ref<SceneObject> m_tabs, SendPanel, LimitSendPanel, _CantChat, _NewMsg, m_empty, m_content;
    Ref<Label> titleLogo, _CantChatLabel, _NewMsgLabel;
    Ref<SceneObject> mCloseBtn, CloseBox, mButtonSend, mButtonBrow, mButtonFun, m_talkSwitch, m_logSwitch, m_talkTip;
    Ref<TextInput> mInputChat;
    Ref<Slider> _LockBtn;
    Ref<SceneObject> _LockOff, _LockOn, _LockPoint;
    Ref<ChatPanel> m_ChatPanel;
    Ref<TalkButton> m_talk;

    FacePanel m_faces;
    ChatSettings m_settings;
    ChatPlayerMenu m_playerMenu;
    TypedLinesMenu m_typedLines;

    int m_tab = -1;
    bool _LockState = false;
    std::optional<float> LockStartValue; // where the list stood when the finger began to drag it
    std::deque<Waiting> m_filling;       // what the tab still lacks, the oldest first
    std::deque<Message> _WaitToShowList; // held by the lock
    int LimitFaceCount = 0;              // faces since the last line
};

} // namespace client
