/*
 * Records a voice message while the button is held and sends it when the finger lets go. Press
 * starts the hold, OnFrame counts the time and calls Begin after a short wait, and End is the one
 * way out for release, time limit, refusal and closing. A release before recording has begun
 * counts as a tap. m_isHeld and m_isRecording tell these phases apart, and m_time counts first the
 * wait, then the recording.
 */
#include "client/features/chat/voice/TalkButton.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "client/core/ask/GameText.h"
#include "client/core/ask/Guild.h"
#include "client/core/ask/Notices.h"
#include "client/core/Helper.h"
#include "client/features/chat/voice/VoiceSDK.h"
#include "client/features/chat/XChatManager.h"
#include "client/ui/Parts.h"
#include "client/world/entities/XMainPlayer.h"
#include "engine/base/Numbers.h"
#include "engine/input/Input.h"
#include "engine/objects/Frame.h"
#include "engine/widgets/TouchListener.h"

namespace client {

namespace {

constexpr float beforeRecording = 0.2f, longest = 30; // seconds
constexpr int levelText = 11270, limitText = 11305, guildText = 11277, teamText = 11278;

void Warn(int text) {
    Tell(ENotice_Type::ENoitce_Type_CenterTip, FormatText("[ff0000]{0}[-]", ask::text(text)));
}

// Why he can't speak there now; 0 when he can.
int Refusal(ChatType channel) {
    // The level comes first, so a player below it is told of that even where the channel is closed
    // too. Without a player only the channel is asked.
    const XMainPlayer* player = XMainPlayer::Get();
    if (player && player->Level() < XChatManager::Chat_Level_Limit)
        return levelText;
    return XChatManager::SP().IsCanChat(channel) ? 0 : limitText;
}

// Asked in Begin and not in Press, so that a tap still works for someone without a team or guild.
int MissingCompany(ChatType channel) {
    if (channel == ChatType::ciChannelTeam && !lua::TeamManager::CIsInTeam())
        return teamText;
    return channel == ChatType::ciChannelGuild && !ask::isInGuild() ? guildText : 0;
}

} // namespace

void TalkButton::OnCreate() {
    TouchListener::Of(Owner()).onPress.Add({this, &TalkButton::OnPressed});
}

// A second finger on it changes nothing.
void TalkButton::OnPressed(SceneObject*, bool isPressed) {
    // Also drops the release that follows a refused press or a recording ended by the time limit,
    // as m_isHeld is already false then.
    if (isPressed == m_isHeld)
        return;
    if (isPressed)
        Press();
    else
        Release();
}

void TalkButton::Press() {
    if (int refusal = Refusal(channel()))
        return Warn(refusal);
    std::span<const Touch> touches = Input::Touches();
    auto touch = std::ranges::find(touches, true, &Touch::pressed);
    m_touch = touch == touches.end() ? 0 : touch->id;
    // Needs m_touch, since TouchHeight looks the finger up by it.
    m_startY = TouchHeight();
    m_time = 0;
    m_isHeld = true;
}

void TalkButton::Release() {
    // Checked before the tap, so sliding up within the first moments gives the warning and no
    // onTap.
    if (IsSlidUp()) {
        Helper::Log("手势上滑，取消发送");
        Warn(forgottenText);
        return End(true);
    }
    // Has to be read before End, which lowers the flag.
    bool wasTap = !m_isRecording;
    if (!wasTap)
        Helper::Log("未超时停止录制语音");
    End(false);
    if (wasTap)
        onTap();
}

void TalkButton::OnFrame() {
    if (!m_isHeld)
        return;
    m_time += static_cast<float>(Frame::Delta());
    if (!m_isRecording)
        return m_time >= beforeRecording ? Begin() : void();
    // At the limit the message goes out without waiting for the finger.
    if (m_time >= longest) {
        Helper::Log("超时录制语音");
        return End(false);
    }
    // The tip disappears while the finger is far enough up to cancel, and returns when it comes
    // down again.
    ShowTip(!IsSlidUp());
}

void TalkButton::Begin() {
    if (int missing = MissingCompany(channel())) {
        Warn(missing);
        // Nothing is being recorded yet, so this only ends the hold; the later release is then no
        // tap either.
        return End(true);
    }
    Helper::Log("开始录音中。。。");
    // From here on the time is that of the recording. It is reset before ShowTip, so the countdown
    // starts at 30.
    m_time = 0;
    m_isRecording = true;
    ShowTip(true);
    VoiceSDK::SP().startRecord();
}

void TalkButton::End(bool isForgotten) {
    m_isHeld = false;
    ShowTip(false);
    // The flag is lowered as it is read, so stopRecord runs once for each recording and not at all
    // after a tap.
    if (!std::exchange(m_isRecording, false))
        return;
    if (!isForgotten)
        Helper::LogFormat("语音发出去了{0}", m_time);
    // Whole seconds, rounded up and kept from 1 to 30: 2.3 becomes 3, and 30.01 becomes 30 and not
    // 31.
    int seconds = std::clamp(ToInt(std::ceil(m_time)), 1, ToInt(longest));
    VoiceSDK::SP().stopRecord(seconds, isForgotten, channel());
}

// Whoever closes the window has not said that it shall go out.
void TalkButton::OnDisable() {
    if (m_isHeld)
        End(true);
}

void TalkButton::ShowTip(bool isShown) {
    if (!tip)
        return;
    tip->SetActive(isShown);
    // Seconds left, counting a begun second as whole: 30 at the start, 18 after 12.7 seconds.
    if (isShown)
        Write(tip, "TimerLabel", FormatText("({0}')", ToInt(longest) - ToInt(std::floor(m_time))));
}

bool TalkButton::IsSlidUp() const {
    return TouchHeight() > m_startY + XChatManager::Cancel_Offset;
}

// Another finger may steer meanwhile.
float TalkButton::TouchHeight() const {
    std::span<const Touch> touches = Input::Touches();
    auto touch = std::ranges::find(touches, m_touch, &Touch::id);
    // A finger that is not in the list, as with a mouse, is replaced by the pointer.
    return touch == touches.end() ? Input::Pointer().y : touch->position.y;
}

DESCRIBE(TalkButton) {}

} // namespace client
