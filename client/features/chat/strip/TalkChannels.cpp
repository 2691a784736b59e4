#include "client/features/chat/strip/TalkChannels.h"

#include <algorithm>
#include <utility>

#include "client/core/GameText.h"
#include "client/core/Helper.h"
#include "client/ui/services/Hints.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/TouchListener.h"

namespace client {

namespace {

struct Look {
    ChatType channel;
    Color color;
    int text;
    const char* picture;
};
constexpr Look looks[] = {
    {ChatType::ciChannelWorld, {1, 165 / 255.0f, 10 / 255.0f, 1}, 11281, "mic_world"},
    {ChatType::ciChannelGuild, {70 / 255.0f, 160 / 255.0f, 1, 1}, 11282, "mic_guild"},
    {ChatType::ciChannelTeam, {0, 230 / 255.0f, 0, 1}, 11283, "mic_team"},
};

const Look& LookOf(ChatType channel) {
    return *std::ranges::find(looks, channel, &Look::channel);
}

void ShowChannel(const SceneObject& root, ChatType channel) {
    const Look& look = LookOf(channel);
    if (SceneObject* picture = root.Find("MicSprite"))
        picture->GetComponent<Sprite>()->SetPictureName(look.picture);
    SceneObject* name = root.Find("Label");
    if (auto* label = name ? name->GetComponent<Label>() : nullptr) {
        label->SetText(ask::text(look.text));
        label->SetColor(look.color);
    }
}

} // namespace

void TalkChannels::OnCreate(SceneObject* root) {
    XUIBase::OnCreate(root);
    m_talk = m_button->AddComponent<TalkButton>();
    m_talk->channel = [this] { return _SelectedChatType; };
    m_talk->forgottenText = 11446;
    m_talk->onTap = [this] { ToggleList(); };
    TouchListener::Of(*m_first).onClick.Add([this](SceneObject*) { Swap(m_firstType); });
    TouchListener::Of(*m_second).onClick.Add([this](SceneObject*) { Swap(m_secondType); });
    m_list->SetActive(true);
    ToggleList();
    ShowItems();
}

void TalkChannels::Swap(ChatType& item) {
    constexpr int chosenText = 12788;
    std::swap(item, _SelectedChatType);
    ToggleList();
    ShowItems();
    ask::showNotice(ENotice_Type::ENoitce_Type_CenterTip,
                    FormatText(ask::text(chosenText), ask::text(LookOf(_SelectedChatType).text)));
}

void TalkChannels::ShowItems() {
    ShowChannel(*m_first, m_firstType);
    ShowChannel(*m_second, m_secondType);
    ShowChannel(*m_button, _SelectedChatType);
    if (m_name) {
        const Look& look = LookOf(_SelectedChatType);
        m_name->SetText(ask::text(look.text));
        m_name->SetColor(look.color);
    }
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
    CHILD(m_first).At("Panel/soundpanelList/soundItem1");
    CHILD(m_second).At("Panel/soundpanelList/soundItem2");
}

} // namespace client
