// The button that one holds to speak. Released, it sends the recording; slid up before that, it forgets it. A short tap
// records nothing.
//
//     auto* button = object.AddComponent<TalkButton>();
//     button->tip = …;                                 // what shows while he speaks
//     button->channel = [] { return ChatType::ciChannelWorld; };
#pragma once

#include <functional>

#include "client/features/chat/text/ChatTypes.h"
#include "engine/objects/SceneObject.h"

namespace client {

class TalkButton : public Component {
    DESCRIBED(TalkButton, Component)

public:
    std::function<ChatType()> channel; // on which he speaks
    Callback<void()> onTap;            // let go before the recording began
    Ref<SceneObject> tip;              // with the seconds that are left in its "TimerLabel"
    int forgottenText = 0;             // what he reads when he slid up

    bool IsHeld() const { return m_isHeld; }

    void OnCreate() override;
    void OnFrame() override;
    void OnDisable() override;

private:
    void OnPressed(SceneObject*, bool isPressed);
    void Press();
    void Release();
    void Begin();
    void End(bool isForgotten);
    void ShowTip(bool isShown);
    bool IsSlidUp() const;
    float TouchHeight() const;

    bool m_isHeld = false;
    bool m_isRecording = false;
    int m_touch = 0;    // which finger it is
    float m_startY = 0; // of the finger, in pixels
    float m_time = 0;   // since the press, then since the recording began
};

} // namespace client
