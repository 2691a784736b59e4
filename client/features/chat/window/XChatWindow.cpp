/*
 * Runs the chat window: it joins the tabs, the message panel, the input, the talk button and the
 * small menus. Init binds them once, and Show picks the tab to open with. All ways to a tab end in
 * SelectTab, which tells XChatManager the channel and sets what may be typed or spoken there. Exit
 * only asks by event for the window to be destroyed; OnDestroy then undoes what would outlive it.
 */
#include "client/features/chat/window/XChatWindow.h"

#include <algorithm>
#include <utility>

#include "client/core/ask/GameText.h"
#include "client/core/ask/Guild.h"
#include "client/core/ask/Notices.h"
#include "client/core/Helper.h"
#include "client/core/XEventManager.h"
#include "client/features/chat/text/ChatTabs.h"
#include "client/features/chat/text/RichTextProcessing.h"
#include "client/features/chat/XChatManager.h"
#include "client/ui/Parts.h"
#include "client/ui/services/UITools.h"
#include "client/ui/widgets/UICheckBoxColor.h"
#include "client/world/entities/XMainPlayer.h"
#include "engine/physics/BoxCollider.h"
#include "engine/widgets/inputs/Button.h"
#include "engine/widgets/TouchListener.h"
#include "ui/EUIPanel.h"

namespace client {

namespace {

constexpr int guildLevel = 50; // from which one can join
constexpr int guildLevelText = 11276;

// Tabs are counted from 0 and their objects from 1, so tab 0 is "Table1". Callers check for null,
// as a tab may have no object.
SceneObject* TabObject(const SceneObject& tabs, int index) {
    return tabs.Find("Table" + std::to_string(index + 1));
}

// Where only those speak who belong there.
bool IsClosed(const ChatTab& tab) {
    // Only the guild and team tables can be closed. Any other counts as open.
    return (tab.table == ChatTable::Table_Guild && !ask::isInGuild()) ||
           (tab.table == ChatTable::Table_Team && !lua::TeamManager::CIsInTeam());
}

} // namespace

// --- Its life ---

bool XChatWindow::Init() {
    XUIBaseLogic::Init();
    XChatManager& chat = XChatManager::SP();
    m_settings.OnCreate(&Owner());
    m_playerMenu.OnCreate(Owner().Find("info"));
    m_typedLines.OnCreate(Owner().Find("FunMenu"));
    m_faces.OnCreate(Owner().Find("Brow"));
    m_ChatPanel = m_content->AddComponent<ChatPanel>();
    m_ChatPanel->Init();
    // These handlers point back into this window, which passes the panel's drags on to its own
    // methods.
    m_ChatPanel->DragHandle = {this, &XChatWindow::DragScrollViewFunc};
    m_ChatPanel->DragEndHandle = {this, &XChatWindow::EndDragScrollViewFunc};
    m_ChatPanel->ChatViewType = ChatPanelType::Windows;
    m_ChatPanel->item_spriteScale = 2; // as letters are drawn at half their size
    m_ChatPanel->item_CustomOff = -8;
    m_ChatPanel->item_FirsLineOff = 8;
    m_ChatPanel->ScrollObject()->SetActive(false);

    ShowTexts();
    BindParts();
    BindLock();
    for (const Ref<SceneObject>& part : {_NewMsg, TipsWin, _CantChat, m_empty}) {
        SetShown(part, false);
    }
    // Whoever opens the window at a certain table sets IsOutSize. It is cleared as it is read, so
    // it counts for one opening, and otherwise the table goes back to 0.
    if (!std::exchange(chat.IsOutSize, false))
        chat.curTableID = 0;
    // OnDestroy takes this handler away again with the same pair of object and method; the two
    // must stay alike.
    XEventManager::SP().AddHandler(Unpacked(this, &XChatWindow::InitLabel), {EEvent::Chat_InitLabel});
    return true;
}

void XChatWindow::ShowTexts() {
    for (int i = 0; i < chatTabCount; ++i) {
        SceneObject* tab = TabObject(*m_tabs, i);
        // Both texts get the same words, so the tab reads alike whether it is chosen or not.
        if (auto* box = tab ? tab->GetComponent<UICheckBoxColor>() : nullptr)
            box->SelectText = box->NormalText = ask::text(TabAt(i).text);
    }
    UITools::SetLabels(&Owner(), {{"Background/Label", 11544},
                                  {"LockBtn/LockOff/LockLabel", 11788},
                                  {"LockBtn/LockOn/LockLabel", 14221},
                                  {"LimitSend/Label", 15268},
                                  {"TipsWindow/Label", 11796},
                                  {"Send/Button_Send/Label", 11797},
                                  {"Content/Empty", 622001},
                                  {"Button_Fun/Label", 622002}});
}

void XChatWindow::BindParts() {
    for (int i = 0; i < chatTabCount; ++i) {
        if (SceneObject* tab = TabObject(*m_tabs, i)) // which also hears its own taps
            TouchListener::Of(*tab).onClick.Add([this, i](SceneObject*) { SelectTab(i); });
    }
    for (const Ref<SceneObject>& exit : {mCloseBtn, CloseBox})
        OnTap(exit, [this] { Exit(); });
    OnTap(_CantChat, [this] { OnClickCantChatFunc(); });
    OnTap(mButtonSend, [this] { SubmitChat(); });
    mInputChat->onSubmit.Add([this](TextInput*) { SubmitChat(); });
    OnTap(mButtonBrow, [this] { m_faces.Toggle(); });
    m_faces.onChoose = {this, &XChatWindow::SetBrow};
    OnTap(m_linesSwitch, [this] { m_typedLines.Toggle(); });
    m_typedLines.onChoose = [this](const std::string& line) {
        mInputChat->SetText(line);
        OrderChat();
    };

    // This only shows or hides the talk button. SelectTab hides it again at each choice of a tab.
    OnTap(m_talkSwitch, [this] { mButtonFun->SetActive(!mButtonFun->IsActive()); });
    auto* talk = mButtonFun->AddComponent<TalkButton>();
    talk->tip = TipsWin;
    // A function and not a value, so that the button learns the channel when it asks and not the
    // one of Init.
    talk->channel = [] { return XChatManager::SP().SendType; };
    talk->forgottenText = 11280;
    talk->onTap = [] { Tell(ENotice_Type::ENoitce_Type_CenterTip, 11259); };
}

// The lock can be changed by a tap on the knob or on the notice of new messages, and by dragging
// either the knob or the slider. All of them end in SetLockState.
void XChatWindow::BindLock() {
    OnTap(_NewMsg, [this] { SetLockState(!_LockState); });
    OnTap(_LockPoint, [this] { SetLockState(!_LockState); });
    TouchListener& knob = TouchListener::Of(*_LockPoint);
    // The knob gets the drag itself, so it has to pass it on for the slider to follow.
    knob.onDrag.Add([this](SceneObject*, Vector2) { _LockBtn->OnDrag(); });
    auto finish = [this] {
        // Past the middle it locks, and the slider then jumps to the nearer end: 0.6 becomes 1,
        // while 0.5 becomes 0.
        bool isLocked = _LockBtn->Value() > 0.5f;
        SetLockState(isLocked);
        _LockBtn->SetValue(isLocked ? 1.0f : 0.0f);
    };
    knob.onDragEnd.Add([finish](SceneObject*) { finish(); });
    _LockBtn->onDragEnd.Add([finish](Slider*) { finish(); });
}

void XChatWindow::Show() {
    XUIBaseLogic::Show();
    XChatManager& chat = XChatManager::SP();
    chat.SendType = chat.CurChatCanel;
    // Fill goes on from the first cell not yet counted, so showing the window again does not start
    // over.
    StartRoutine(m_faces.Fill());
    // Before the first choice m_tab is negative, and there is nothing to display again.
    if (m_tab >= 0)
        Display(TabAt(m_tab).table); // hiding it has ended what was under way
    // Without a number in CurIndex, table 0 is taken. If no tab has that table, the present one
    // stays.
    ChangeTableOutsize(static_cast<ChatTable>(CurIndex.To<int>().value_or(0))); // whoever opened it may name one
    CallLater(&XChatWindow::invokeResetPosition, 0.01);
    SendEvent(EEvent::ChatPanelisShow, true); // strip and stick make room
}

void XChatWindow::Hide() {
    SendEvent(EEvent::ChatPanelisShow, false);
    XUIBaseLogic::Hide();
}

void XChatWindow::Exit() {
    m_ChatPanel->ExitChatFunc();
    XEventManager& events = XEventManager::SP();
    constexpr int closed = 1;
    // The listeners hear of the exit before the window is asked to go.
    events.SendEvent(EEvent::Chat_ExitUI, closed);
    events.SendEvent(EEvent::UI_Destory, EUIPanel::eChatWindow);
}

void XChatWindow::OnDestroy() {
    // These flags are static and outlive the window, so they return to the values for a chat
    // without an open tab.
    XChatManager::IsShowTeamMessage = true;
    XChatManager::IsAutoPlaySound = false;
    XEventManager::SP().DelHandler(Unpacked(this, &XChatWindow::InitLabel), EEvent::Chat_InitLabel);
    // Sent here as well as in Hide, so that strip and stick get their room back even if the window
    // goes without being hidden.
    SendEvent(EEvent::ChatPanelisShow, false);
    XUIBaseLogic::OnDestroy();
}

// --- Tabs ---

void XChatWindow::InitLabel(int tab) {
    SceneObject* object = TabObject(*m_tabs, tab);
    if (!object)
        return;
    SelectTab(tab);
    if (auto* box = object->GetComponent<UICheckBoxColor>()) {
        box->SetChecked(true);
        if (box->checkLabel)
            box->checkLabel->SetGradient(false);
    }
}

void XChatWindow::ChangeTableOutsize(ChatTable table) {
    if (int tab = FindTab(table); tab >= 0)
        InitLabel(tab);
}

// Also runs when the present tab is tapped again. The channel is set first, then the send area,
// then the messages. The face panel and the talk button close in either case.
void XChatWindow::SelectTab(int index) {
    const ChatTab& tab = TabAt(index);
    XChatManager& chat = XChatManager::SP();
    chat.SelectChannel(tab.channel);
    bool isClosed = IsClosed(tab);
    SendPanel->SetActive(tab.canSend);
    LimitSendPanel->SetActive(!tab.canSend);
    // This cover lies inside SendPanel, so it can only be seen on a tab where one can send.
    _CantChat->SetActive(isClosed);
    _CantChatLabel->SetText(tab.closedText != 0 ? ask::text(tab.closedText) : "");
    m_faces.SetShow(false);

    // The new index is stored before Display. Choosing the same tab again keeps the player's two
    // ticks and his lock; another tab starts with its own values and unlocked.
    bool isOther = std::exchange(m_tab, index) != index;
    if (isOther) {
        XChatManager::IsAutoPlaySound = RichTextProcessing::PlaysVoice(tab);
        XChatManager::IsShowTeamMessage = true;
        m_settings.ShowTicks();
        SetLockState(false);
    }
    Display(tab.table);
    ShowSendArea(!isClosed);
    // Must follow ShowSendArea, which allows speaking wherever the tab is not closed. This line
    // can only take that away: an open tab without canSpeak ends with text allowed and voice not.
    if (!tab.canSpeak)
        LimitSendSound(false);
    mButtonFun->SetActive(false); // until he asks for it
}

void XChatWindow::ShowSendArea(bool canChat) {
    constexpr Color chatColor{253 / 255.0f, 248 / 255.0f, 241 / 255.0f, 1},
        silentColor{180 / 255.0f, 195 / 255.0f, 205 / 255.0f, 1};
    LimitSendSound(canChat);
    if (SceneObject* back = mButtonSend->Find("Background"))
        back->GetComponent<Sprite>()->SetPictureName(canChat ? "Bt_ltfs" : "Bt_ltpdh");
    if (SceneObject* label = mButtonSend->Find("Label"))
        label->GetComponent<Label>()->SetColor(canChat ? chatColor : silentColor);
    // The grey look alone would not stop a tap, so the collider goes off too.
    if (auto* touch = mButtonSend->GetComponent<BoxCollider>())
        touch->SetEnabled(canChat);
}

// Switches the hint, the touch area and the button's look together, so that they cannot disagree.
void XChatWindow::LimitSendSound(bool canSpeak) {
    SetShown(mButtonFun->Find("LimitTip"), !canSpeak);
    if (auto* touch = mButtonFun->GetComponent<BoxCollider>())
        touch->SetEnabled(canSpeak);
    if (auto* look = mButtonFun->GetComponent<Button>())
        look->SetEnabled(canSpeak);
}

// A tap on the cover of a closed tab leads to where one can join: the team window, or from level
// 50 the guild window. At level 49 he gets a red notice and the chat stays open. While there is no
// player object, the level is not checked.
void XChatWindow::OnClickCantChatFunc() {
    ChatTable table = TabAt(m_tab).table;
    XEventManager& events = XEventManager::SP();
    if (table == ChatTable::Table_Team) {
        // The other window is asked for before Exit sends this one away.
        events.SendEvent(EEvent::UI_Show, EUIPanel::eTeamMainUI);
        return Exit();
    }
    if (table != ChatTable::Table_Guild)
        return;
    const XMainPlayer* player = XMainPlayer::Get();
    if (player && player->Level() < guildLevel)
        return Tell(ENotice_Type::ENoitce_Type_CenterTip, FormatText("[ff0000]{0}[-]", ask::text(guildLevelText)));
    events.SendEvent(EEvent::UI_Show, EUIPanel::eGuildUI);
    Exit();
}

DESCRIBE(XChatWindow) {
    CHILD(m_tabs).At("Table");
    CHILD(SendPanel).At("Send");
    CHILD(LimitSendPanel).At("LimitSend");
    CHILD(_CantChat).At("Send/CantChat");
    CHILD(_CantChatLabel).At("Send/CantChat/Label");
    CHILD(m_content).At("Content");
    CHILD(m_empty).At("Content/Empty").Optional();
    CHILD(_NewMsg).At("Content/NewMsgWidget/NewMsg");
    CHILD(_NewMsgLabel).At("Content/NewMsgWidget/NewMsg/Label");
    CHILD(mCloseBtn).At("Close");
    CHILD(CloseBox).At("Closebox").Optional();
    CHILD(mInputChat).At("Send/Input");
    CHILD(mButtonSend).At("Send/Button_Send");
    CHILD(mButtonBrow).At("Send/Button_Brow");
    CHILD(mButtonFun).At("Button_Fun");
    CHILD(m_talkSwitch).At("Send/TalkSwitch").Optional();
    CHILD(m_linesSwitch).At("Send/LinesSwitch").Optional();
    CHILD(TipsWin).At("TipsWindow");
    CHILD(_LockBtn).At("LockBtn");
    CHILD(_LockOff).At("LockBtn/LockOff");
    CHILD(_LockOn).At("LockBtn/LockOn");
    CHILD(_LockPoint).At("LockBtn/LockPoint");
    // Setting the property by name goes through SetLockState, just as a tap does.
    PROPERTY(LockState, LockState, SetLockState);
    METHOD(Display);
    METHOD(DisplayAll);
    METHOD(OnCurrChatType);
    METHOD(OnToggleChat);
    METHOD(_initBrow);
    METHOD(Clear);
    METHOD(SubmitChat);
    METHOD(OrderChat);
    METHOD(HideBiaoQingUI);
    METHOD(Exit);
}

} // namespace client
