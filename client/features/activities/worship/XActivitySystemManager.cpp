#include "client/features/activities/worship/XActivitySystemManager.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "client/core/ask/Boxes.h"
#include "client/core/ask/GameText.h"
#include "client/core/Forgets.h"
#include "client/core/XEventManager.h"
#include "client/tables/XStringManager.h"
#include "client/toolbox/GlobalData.h"
#include "client/toolbox/XUtil.h"
#include "ui/EUIPanel.h"

namespace client {

namespace {

constexpr int titleText = 10001, endText = 997;
constexpr int lastsText = 998, experienceText = 999, innerPowerText = 10010, hoursText = 1000;
constexpr int resultText = 10007, resultExperienceText = 10008, resultInnerPowerText = 10009;

const Hear<SActivitySystemResponseWorshipInfo> g_begins([](const SActivitySystemResponseWorshipInfo& message) {
    XActivitySystemManager::SP().HandleResponseWorshipInfo(message);
});
const Hear<SActivitySystemSendWorshipResult> g_ends([](const SActivitySystemSendWorshipResult& message) {
    XActivitySystemManager::SP().HandleSendWorshipResult(message);
});

const Forgets g_worship([] { XActivitySystemManager::SP().ClearWorshipData(); });

DateTime Local(CMiniDateTime moment) {
    return XUtil::GetServerTime(moment.tv);
}

uint64_t SecondsSince(CMiniDateTime moment) {
    int64_t seconds = GlobalData::G_ServerTime() - std::llround(Local(moment).UnixTime());
    return static_cast<uint64_t>(std::max<int64_t>(seconds, 0));
}

} // namespace

XActivitySystemManager::XActivitySystemManager() {
    XEventManager::SP().AddHandler(Unpacked(this, &XActivitySystemManager::OnActPerSecond),
                                   {EEvent::ActorState_ActPerSecond});
}

void XActivitySystemManager::HandleResponseWorshipInfo(const SActivitySystemResponseWorshipInfo& message) {
    m_worship = {.expPerSecond = message.getExpPerSecond,
                 .neiGongPerSecond = message.getNeiGongPerSecond,
                 .vipMultiRewardTimes = message.vipMutilRewardTimes,
                 .mtActivityBeginTime = CMiniDateTime(message.beginTime),
                 .mtActivityEndTime = CMiniDateTime(message.endTime),
                 .mtStartWorshipTime = CMiniDateTime(message.startWorshipTime)};
    m_bEnableWorship = true;
    Display("");
    OnActPerSecond();
    SendEvent(EEvent::UI_Hide, EUIPanel::eNpcDialog);
}

void XActivitySystemManager::OnActPerSecond() {
    if (!m_worship.mtStartWorshipTime)
        return;
    constexpr uint64_t minute = 60, hour = 60 * minute, day = 24 * hour;
    constexpr uint64_t whole = 10'000; // of the bonus
    uint64_t seconds = SecondsSince(*m_worship.mtStartWorshipTime);
    uint64_t experience = m_worship.expPerSecond * seconds, rate = m_worship.vipMultiRewardTimes;
    uint64_t bonus = experience / whole * rate + experience % whole * rate / whole;
    DateTime begins = Local(m_worship.mtActivityBeginTime), ends = Local(m_worship.mtActivityEndTime);
    const XStringManager& texts = XStringManager::SP();
    Display(texts.Format(lastsText, seconds % day / hour, seconds % hour / minute, seconds % minute) + "\n" +
            texts.Format(experienceText, experience, bonus) + "\n" +
            texts.Format(innerPowerText, m_worship.neiGongPerSecond * seconds) + "\n" +
            texts.Format(hoursText, begins.Hour(), begins.Minute(), ends.Hour(), ends.Minute()));
}

void XActivitySystemManager::Display(const std::string& body) {
    SendEvent(EEvent::ActorState, Callback<void(SceneObject*)>(this, &XActivitySystemManager::OnClickEndWorshipBtn),
              ask::text(titleText), body, ask::text(endText));
}

void XActivitySystemManager::OnClickEndWorshipBtn(SceneObject*) {
    constexpr uint8_t end = 2;
    if (std::exchange(m_bEnableWorship, false))
        ActivitySystemFunction::WorshipOPHandle(end);
}

void XActivitySystemManager::HandleSendWorshipResult(const SActivitySystemSendWorshipResult& message) {
    const XStringManager& texts = XStringManager::SP();
    std::string result = ask::text(resultText) + "\n" + texts.Format(resultExperienceText, message.nExp) + "\n" +
                         texts.Format(resultInnerPowerText, message.nNeiGong);
    ClearWorshipData();
    TellInBox(result);
}

DESCRIBE(XActivitySystemManager) {}

} // namespace client
