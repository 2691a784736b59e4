#include "client/ui/services/XBtnListUI.h"

#include <algorithm>
#include <map>

#include "client/core/ask/Chat.h"
#include "client/core/ask/Guild.h"
#include "client/core/ask/OwnCharacter.h"
#include "client/core/ask/Players.h"
#include "client/core/XEventManager.h"
#include "client/tables/XStringManager.h"
#include "client/ui/Parts.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/text/Label.h"
#include "engine/widgets/WidgetTouches.h"
#include "protocol/DealSystem.h"
#include "protocol/Team.h"
#include "ui/EUIPanel.h"

namespace client {

namespace {

using List = XBtnListUI::BtnListType;
using Button = XBtnListUI::BtnType;

const std::map<List, std::vector<Button>> g_offers{
    {List::OtherPlayer, {Button::LookUp, Button::PrivateChat, Button::InviteTeam}},
    {List::MeIsTeamMember, {Button::LookUp, Button::PrivateChat}},
    {List::MeIsTeamCaptain, {Button::LookUp, Button::PrivateChat, Button::TransferCaptain, Button::MoveOutTeam}},
    {List::NearByTeam, {Button::LookUp, Button::ApplyJoinTeam}},
    {List::Friend, {Button::LookUp, Button::AddFriend, Button::PrivateChat}},
    {List::MeIsGuildLeader,
     {Button::LookUp, Button::PrivateChat, Button::InviteTeam, Button::AppointLeader, Button::MoveOutGuild}},
    {List::MeIsGuildAssistLeader,
     {Button::LookUp, Button::PrivateChat, Button::InviteTeam, Button::AppointLeader, Button::MoveOutGuild}},
    {List::MeIsGuildDaZhangLao, {Button::LookUp, Button::PrivateChat, Button::InviteTeam, Button::MoveOutGuild}},
    {List::MeIsGuildMember, {Button::LookUp, Button::PrivateChat, Button::InviteTeam}},
};

// Of the captions, by button.
constexpr int captions[] = {3066, 3067, 3068, 3069, 3070, 3071, 3072, 11387, 11388, 0};

constexpr int rowHeight = 40;
constexpr int firstRow = 22;
constexpr int backgroundWidth = 141;
constexpr double closingTime = 0.2;
constexpr int whispers = 3; // the page of the chat window

} // namespace

void XBtnListUI::OnStart() {
    if (m_btnList.empty()) // it may have been opened already
        Owner().SetActive(false);
}

std::vector<XBtnListUI::BtnType> XBtnListUI::Offers(BtnListType type, uint32_t actorID, int panel) {
    auto offers = g_offers.find(type);
    if (offers == g_offers.end())
        return {};
    std::vector<BtnType> buttons = offers->second;
    if (panel == EUIPanel::eGuildUI) {
        if (ask::guildLeader() == actorID)
            std::erase_if(buttons, [](BtnType b) { return b == BtnType::MoveOutGuild || b == BtnType::AppointLeader; });
    } else if (ask::isMainPlayer(actorID)) {
        if (type == BtnListType::MeIsTeamMember)
            buttons.push_back(BtnType::MoveOutTeam); // leaves the team
        else if (type == BtnListType::MeIsTeamCaptain)
            std::erase(buttons, BtnType::TransferCaptain);
    }
    return buttons;
}

void XBtnListUI::ReSetListItem(BtnListType btnListType, const std::string& playerName, uint32_t actorID, int panel) {
    std::vector<BtnType> offers = Offers(btnListType, actorID, panel);
    if (offers.empty())
        return;
    for (const Ref<SceneObject>& button : m_btnList) {
        if (button)
            button->Destroy();
    }
    m_btnList.clear();
    m_name = playerName;
    m_actorID = actorID;
    m_curPanel = panel;
    SceneObject* list = Owner().Find("listbg");
    SceneObject* item = Owner().Find("list-item");
    if (!list || !item)
        return;
    for (size_t i = 0; i < offers.size(); ++i)
        AddButton(*list, *item, offers[i], static_cast<int>(i));
    m_isShowList = false;
    Owner().SetActive(true);
    SceneObject* background = list->Find("Sprite");
    if (auto* sprite = background ? background->GetComponent<Sprite>() : nullptr) {
        background->SetLocalPosition(Vector3(0));
        sprite->SetSize(backgroundWidth, rowHeight * static_cast<int>(offers.size()) + 5);
        background->SetActive(true);
    }
}

void XBtnListUI::AddButton(SceneObject& list, const SceneObject& item, BtnType type, int index) {
    SceneObject* button = Copy(item, &list);
    button->SetActive(true);
    button->SetName(EnumOf<BtnType>().NameOf(static_cast<int64_t>(type)));
    button->SetLocalScale(Vector3(1));
    button->SetLocalPosition({0, -rowHeight * index - firstRow, 0});
    int caption = captions[static_cast<size_t>(type)];
    Write(button, "Label", caption ? std::string(XStringManager::SP().GetString(caption)) : "");
    OnTap(button, {this, [this, type] { Choose(type); }});
    m_btnList.emplace_back(button);
}

void XBtnListUI::Choose(BtnType type) {
    XEventManager& events = XEventManager::SP();
    switch (type) {
    case BtnType::LookUp:
        if (m_curPanel != EUIPanel::eGuildUI) {
            ask::lookAtPlayer(m_name, m_actorID);
            LeaveWindow();
        } else if (ask::isGuildMemberOnline(m_actorID)) {
            ask::lookAtPlayer(m_name, m_actorID);
        }
        break;
    case BtnType::PrivateChat:
        ask::whisperTo(m_name);
        events.SendEvent(EEvent::UI_Show, EUIPanel::eChatWindow);
        events.SendEvent(EEvent::Change_Chat_Table_Outsize, whispers);
        LeaveWindow();
        break;
    case BtnType::InviteTeam:
        TeamFunction::InviteJoinTeam(m_name);
        break;
    case BtnType::TransferCaptain:
        TeamFunction::SetToBeCaptain(m_actorID);
        break;
    case BtnType::MoveOutTeam:
        TeamFunction::GetRidOfMember(m_actorID);
        break;
    case BtnType::ApplyJoinTeam:
        TeamFunction::ApplyJoinTeam(m_name, true);
        break;
    case BtnType::AppointLeader:
        events.SendEvent(EEvent::GuildAppointLeader, m_actorID, m_name);
        break;
    case BtnType::MoveOutGuild:
        events.SendEvent(EEvent::GuildDeleteMember, m_name, m_actorID);
        break;
    case BtnType::Trade:
        DealSystemFunction::cRequestDeal(m_name);
        break;
    case BtnType::AddFriend: // nobody takes such requests yet
        break;
    }
    IsShow(false);
}

void XBtnListUI::LeaveWindow() {
    if (m_curPanel == EUIPanel::eCount)
        return;
    SendEvent(EEvent::UI_Hide, m_curPanel);
    SendEvent(EEvent::UI_ShowMainUI);
}

void XBtnListUI::IsShow(bool) {
    if (m_isShowList)
        Owner().SetActive(false);
    m_isShowList = !m_isShowList;
}

// It keeps the focus; where a tap elsewhere took it, getting it back closes the menu.
void XBtnListUI::OnFrame() {
    if (WidgetTouches::Focus() != &Owner())
        WidgetTouches::SetFocus(&Owner());
}

void XBtnListUI::OnSelect(bool isSelected) {
    if (!isSelected)
        return;
    m_isSelected = true;
    StartRoutine(Select());
}

Routine XBtnListUI::Select() {
    co_await Seconds(closingTime);
    co_await Until([this] { return !WidgetTouches::IsPressed(Owner()); }); // that may become a tap on a button
    if (std::exchange(m_isSelected, false))
        IsShow(false);
}

DESCRIBE_ENUM(XBtnListUI::BtnListType) {
    MEMBER(OtherPlayer);
    MEMBER(MeIsTeamMember);
    MEMBER(MeIsTeamCaptain);
    MEMBER(NearByTeam);
    MEMBER(Friend);
    MEMBER(MeIsGuildLeader);
    MEMBER(MeIsGuildAssistLeader);
    MEMBER(MeIsGuildDaZhangLao);
    MEMBER(MeIsGuildMember);
}

DESCRIBE_ENUM(XBtnListUI::BtnType) {
    MEMBER(LookUp);
    MEMBER(PrivateChat);
    MEMBER(AddFriend);
    MEMBER(InviteTeam);
    MEMBER(TransferCaptain);
    MEMBER(MoveOutTeam);
    MEMBER(ApplyJoinTeam);
    MEMBER(AppointLeader);
    MEMBER(MoveOutGuild);
    MEMBER(Trade);
}

DESCRIBE(XBtnListUI) {
    METHOD(ReSetParent);
    METHOD(ReSetListItem);
    METHOD(IsShow);
    METHOD(OnSelect);
}

} // namespace client
