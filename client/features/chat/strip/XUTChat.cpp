/*
 * Connects the chat strip with the rest of the client. The constructor subscribes to messages,
 * activities, red tips and the chat window, and each handler passes its event on to the view,
 * LogicUI(). The level handler is apart from these: it is added in OnShow, removed in Reset, and
 * reports to the platform instead of the view. Two static objects tie the window to its panel and
 * answer requests for the read bar.
 */
#include "client/features/chat/strip/XUTChat.h"

#include <algorithm>

#include "client/app/LoginHandlerImpl.h"
#include "client/app/PlatformSDKInterface.h"
#include "client/core/Helper.h"
#include "client/features/chat/ReadBar.h"
#include "client/features/chat/strip/ChatLinks.h"
#include "client/features/chat/text/RichTextProcessing.h"
#include "client/features/chat/voice/VoiceSDK.h"
#include "client/resources/start/AppLoader.h"
#include "client/ui/Window.h"
#include "client/ui/XUIManager.h"
#include "client/world/entities/AttributeChanges.h"
#include "core/EPD.h"
#include "engine/widgets/motion/Tweens.h"
#include "ui/EUIPanel.h"

namespace client {

namespace {

const Window<XUTChat, XChatUI> g_window(EUIPanel::eChatUI, EUIAnchor::eBottom,
                                        {UI_MODE_STATIC_NORMAL, UI_MODE_NOMAL_MAINUI});

const Answers g_showReadBar(ask::showReadBar, [](bool isShown, float seconds, const std::string& content, bool isLoop) {
    // Without a strip the cast gives null and the request is dropped.
    if (auto* strip = dynamic_cast<XUTChat*>(XUIManager::SP().GetUIControl(EUIPanel::eChatUI)))
        strip->OnSetReadBarParam(isShown, seconds, content, isLoop);
});

void PlayVoice(const std::string& url, VoiceSignal* bubble) {
    VoiceSDK::SP().PlayRecordFunc(url, bubble);
}

} // namespace

XUTChat::XUTChat() {
    // The handlers of these three events use LogicUI() without a test. Those added directly to the
    // manager below test it first, and a handler moved from one group to the other must follow
    // suit.
    RegEventAgent_CheckCreated(EEvent::Chat_OnChatMsg, {this, &XUTChat::OnChatMsg});
    RegEventAgent_CheckCreated(EEvent::Activity_Prepare, Unpacked(this, &XUTChat::OnPrepare));
    RegEventAgent_CheckCreated(EEvent::EnterActivity, Unpacked(this, &XUTChat::OnEnterActivity));
    XEventManager& events = XEventManager::SP();
    events.AddHandler(Unpacked(this, &XUTChat::OnRedTips), {EEvent::Refresh_ChatUI_RedTips});
    events.AddHandler(Unpacked(this, &XUTChat::OnChatPanel), {EEvent::ChatPanelisShow});
    // Free functions, not tied to this object: they serve taps on rich text outside the strip as
    // well.
    RichTextProcessing::EventOnClickHyperlinks.AddOnce(&FollowChatLink);
    RichTextProcessing::EventOnClickSoundlinks.AddOnce(&PlayVoice);
}

void XUTChat::OnShow() {
    XUICtrlTemplate::OnShow();
    // Removed before it is added, so that showing the strip twice without a Reset leaves one
    // handler and a level is reported once.
    XEventManager::SP().DelHandler({this, &XUTChat::OnLevel}, EEvent::Main_PropLevel);
    XEventManager::SP().AddHandler({this, &XUTChat::OnLevel}, {EEvent::Main_PropLevel});
}

void XUTChat::Reset() {
    XEventManager::SP().DelHandler({this, &XUTChat::OnLevel}, EEvent::Main_PropLevel);
    XUICtrlTemplate::Reset();
}

void XUTChat::OnSetReadBarParam(bool isShow, float readTime, const std::string& content, bool loop) {
    if (LogicUI())
        LogicUI()->readBar.SetReadParam(isShow, readTime, content, loop);
}

// Broadcasts come by the same event, with other arguments.
void XUTChat::OnChatMsg(int, Arguments args) {
    // The type of the first argument tells the two apart; As may be used just after this check.
    if (args.empty() || !args[0].Is<std::shared_ptr<ChatVo>>())
        return;
    auto vo = args[0].As<std::shared_ptr<ChatVo>>();
    LogicUI()->UpdateChatMsg(vo);
    // A horn goes both ways: through the channel filter into the lines, and into the queue of the
    // banner.
    if (vo->Type == ChatType::ciChannelHorn)
        LogicUI()->horns.Add(vo);
}

void XUTChat::OnPrepare(int seconds, const std::string& content, int kind) {
    constexpr int lastStart = 1, lastEnd = 3; // two kinds of each
    // Kinds 0 and 1 start the countdown, 2 and 3 end it. Others, negative ones included, change
    // nothing.
    if (kind >= 0 && kind <= lastStart)
        LogicUI()->preparation.UpdateActivity(content, seconds);
    else if (kind > lastStart && kind <= lastEnd)
        LogicUI()->preparation.StopUpdateActivityPrepareTime();
}

void XUTChat::OnEnterActivity(bool hasEntered) {
    // A player who is inside needs no call to come, so the banner goes even if it is still
    // counting.
    if (hasEntered)
        LogicUI()->preparation.StopUpdateActivityPrepareTime();
}

void XUTChat::OnRedTips() {
    Helper::LogFormat("ChatUI{0}", LogicUI() ? "True" : "False");
    if (LogicUI())
        LogicUI()->RefreshRedTips();
}

// The window takes its place. The template says where the strip goes.
void XUTChat::OnChatPanel(bool isShown) {
    auto* slide = LogicUI() ? LogicUI()->GetComponent<PositionTween>() : nullptr;
    // The same tween runs both ways, so a window closed halfway through lets the strip turn back
    // from where it is.
    if (slide && isShown)
        slide->PlayForward();
    else if (slide)
        slide->PlayReverse();
}

// The publisher wants to know how far players get.
void XUTChat::OnLevel(int, Arguments args) {
    auto* attributes = ChangesIn(args);
    // The event can carry other attributes, and just a change of the level may be reported.
    if (!attributes || !attributes->Has(EPD::PROP_CREATURE_LEVEL))
        return;
    constexpr int rebirth = 11; // the platform's number
    constexpr int milestones[] = {50, 70, 150};
    int level = attributes->Get<int>(EPD::PROP_CREATURE_LEVEL);
    // Stored before the reports go out, so the login handler has the new level by then.
    LoginHandlerImpl::SP().ActorLevel = level;
    PlatformSDKInterface& platform = PlatformSDKInterface::Instance();
    platform.SDKCaiJiInfo(PlatformExtraGameData::TYPE_LEVEL_UP, level, "");
    // A milestone is reported in addition to the ordinary level: 70 sends two reports here, 71
    // one.
    if (AppLoader::IsGangTai() && std::ranges::count(milestones, level) > 0)
        platform.SDKCaiJiInfo(rebirth, level, FormatText("Lv{0}", level));
}

DESCRIBE(XUTChat) {
    METHOD(OnSetReadBarParam);
}

} // namespace client
