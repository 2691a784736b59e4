// The button to speak with, and the list of the two other channels that it can speak on.
#pragma once

#include "client/features/chat/voice/TalkButton.h"
#include "client/ui/XUIBase.h"

namespace engine {
class Label;
class Sprite;
} // namespace engine

namespace client {

class TalkChannels : public XUIBase {
    DESCRIBED(TalkChannels, XUIBase)

public:
    void OnCreate(SceneObject* root) override;
    void SetTip(SceneObject* tip) { m_talk->tip = tip; }

private:
    void Choose(int other); // of the list
    void ShowChannels();
    void ToggleList();

    Ref<SceneObject> m_button, m_arrow, m_list;
    Ref<Sprite> m_picture, m_firstPicture, m_secondPicture;
    Ref<Label> m_name, m_firstName, m_secondName;
    Ref<TalkButton> m_talk;
    ChatType _SelectedChatType = ChatType::ciChannelWorld;
};

} // namespace client
