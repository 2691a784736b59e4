// The button to speak with, and the list of the two other channels that it can speak on.
#pragma once

#include "client/features/chat/voice/TalkButton.h"
#include "client/ui/XUIBase.h"

namespace engine {
class Label;
}

namespace client {

class TalkChannels : public XUIBase {
    DESCRIBED(TalkChannels, XUIBase)

public:
    void OnCreate(SceneObject* root) override;
    void SetTip(SceneObject* tip) { m_talk->tip = tip; }
    ChatType SelectedChatType() const { return _SelectedChatType; }

private:
    void Swap(ChatType& item);
    void ShowItems();
    void ToggleList();

    Ref<SceneObject> m_button, m_arrow, m_list, m_first, m_second;
    Ref<Label> m_name;
    Ref<TalkButton> m_talk;
    ChatType _SelectedChatType = ChatType::ciChannelWorld;
    ChatType m_firstType = ChatType::ciChannelGuild, m_secondType = ChatType::ciChannelTeam;
};

} // namespace client
