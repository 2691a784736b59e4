/*
 * Lets the player choose the channel for speaking. The choice is _SelectedChatType; the looks
 * table gives its picture, text and colour, and the two channels offered in the list instead. A
 * tap in the list goes to Choose, which changes the choice, closes the list and draws the three
 * places again. The talk button asks for the channel through a callback, so it needn't be told of
 * a change.
 */
#include "client/features/chat/strip/TalkChannels.h"

#include <algorithm>

#include "client/core/ask/GameText.h"
#include "client/core/ask/Notices.h"
#include "client/core/Helper.h"
#include "client/ui/Parts.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/text/Label.h"

namespace client {

namespace {

// One row for each channel. The order in others is the order in the list, and Choose takes its
// index from there.
struct Look {
    ChatType channel;
    ChatType others[2]; // in the list meanwhile
    Color color;
    int text;
    const char* picture;
};
constexpr auto world = ChatType::ciChannelWorld, guild = ChatType::ciChannelGuild, team = ChatType::ciChannelTeam;
// While world is chosen the list has guild and team; after Choose(0) guild is chosen and the list
// has world and team.
constexpr Look looks[] = {
    {world, {guild, team}, {1, 165 / 255.0f, 10 / 255.0f, 1}, 11281, "mic_world"},
    {guild, {world, team}, {70 / 255.0f, 160 / 255.0f, 1, 1}, 11282, "mic_guild"},
    {team, {guild, world}, {0, 230 / 255.0f, 0, 1}, 11283, "mic_team"},
};

const Look& LookOf(ChatType channel) {
    // The channel must have a row, or the end of the table would be read. That holds because the
    // choice begins with world and then comes from others, whose channels have rows themselves.
    return *std::ranges::find(looks, channel, &Look::channel);
}

void ShowLook(const Look& look, Sprite& picture, Label* name) {
    picture.SetPictureName(look.picture);
    // The labels are optional in the layout, the pictures are not.
    if (!name)
        return;
    name->SetText(ask::text(look.text));
    name->SetColor(look.color);
}

} // namespace

void TalkChannels::OnCreate(SceneObject* root) {
    XUIBase::OnCreate(root);
    // SetTip uses this component, so it may be called after OnCreate but not before.
    m_talk = m_button->AddComponent<TalkButton>();
    m_talk->channel = [this] { return _SelectedChatType; };
    m_talk->forgottenText = 11446;
    m_talk->onTap = [this] { ToggleList(); };
    OnTap(m_firstPicture, [this] { Choose(0); });
    OnTap(m_secondPicture, [this] { Choose(1); });
    // Opened first so that the toggle closes it and turns the arrow to match, whatever the layout
    // had.
    m_list->SetActive(true);
    ToggleList();
    ShowChannels();
}

void TalkChannels::Choose(int other) {
    constexpr int chosenText = 12788;
    _SelectedChatType = LookOf(_SelectedChatType).others[other];
    // The entries can be tapped just while the list is open, so toggling closes it.
    ToggleList();
    ShowChannels();
    Tell(ENotice_Type::ENoitce_Type_CenterTip,
         FormatText(ask::text(chosenText), ask::text(LookOf(_SelectedChatType).text)));
}

void TalkChannels::ShowChannels() {
    const Look& chosen = LookOf(_SelectedChatType);
    ShowLook(chosen, *m_picture, m_name.Get());
    ShowLook(LookOf(chosen.others[0]), *m_firstPicture, m_firstName.Get());
    ShowLook(LookOf(chosen.others[1]), *m_secondPicture, m_secondName.Get());
}

void TalkChannels::ToggleList() {
    bool isOpen = !m_list->IsActive();
    m_list->SetActive(isOpen);
    m_arrow->SetLocalEuler({0, 0, isOpen ? 0.0f : 180.0f});
}

DESCRIBE(TalkChannels) {
    CHILD(m_name).At("Label").Optional();
    CHILD(m_button).At("Panel/soundpanel");
    CHILD(m_arrow).At("Panel/soundpanel/jiantou");
    CHILD(m_list).At("Panel/soundpanelList");
    CHILD(m_picture).At("Panel/soundpanel/MicSprite");
    CHILD(m_firstPicture).At("Panel/soundpanelList/soundItem1/MicSprite");
    CHILD(m_firstName).At("Panel/soundpanelList/soundItem1/Label").Optional();
    CHILD(m_secondPicture).At("Panel/soundpanelList/soundItem2/MicSprite");
    CHILD(m_secondName).At("Panel/soundpanelList/soundItem2/Label").Optional();
}

} // namespace client
