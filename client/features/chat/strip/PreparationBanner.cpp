/*
 * Counts down to an activity on a banner. UpdateActivity stores the text and the start time, and
 * Update, called each frame, works out the seconds left and rewrites the label when they change.
 * Below zero it goes over to ShowBegun, which ends the count but leaves the banner up until
 * StopUpdateActivityPrepareTime hides it. A negative m_fLastTick means that nothing is being
 * counted.
 */
#include "client/features/chat/strip/PreparationBanner.h"

#include <utility>

#include "client/core/ask/Activities.h"
#include "client/core/ask/GameText.h"
#include "client/core/Helper.h"
#include "client/toolbox/XUtil.h"
#include "client/ui/Parts.h"
#include "engine/base/Numbers.h"
#include "engine/objects/Frame.h"
#include "tables/XCfgActivity.h"

namespace client {

namespace {

constexpr int soonText = 3111, begunText = 3312;

} // namespace

void PreparationBanner::OnCreate(SceneObject* root) {
    XUIBase::OnCreate(root);
    m_label->SetText(ask::text(soonText));
    OnTap(m_back, [this] {
        std::optional<ask::Activity> activity = ask::currentActivity();
        // Before the activity is open a tap changes nothing.
        if (activity && activity->isOpen)
            m_effect.Hide();
    });
    SetShow(false);
}

void PreparationBanner::UpdateActivity(const std::string& content, int seconds) {
    m_effect.Hide();
    m_nActivityPrepareContent = content;
    m_nActivityPrepareTime = seconds;
    m_fLastTick = Frame::RealTime();
    // No count is shown yet, so the next Update writes the new text even if the old count had as
    // many seconds left.
    m_shownSeconds = -1;
}

void PreparationBanner::StopUpdateActivityPrepareTime() {
    m_fLastTick = -1;
    m_effect.Hide();
    SetShow(false);
}

void PreparationBanner::Update() {
    if (m_fLastTick < 0)
        return;
    // Taken from the clock and not summed up by frames, so slow frames don't delay it: of 90
    // seconds, 60 are left after 30.
    int left = m_nActivityPrepareTime - ToInt(Frame::RealTime() - m_fLastTick);
    if (std::exchange(m_shownSeconds, left) == left)
        return;
    SetShow(true);
    // Zero is still shown as a time.
    if (left < 0)
        return ShowBegun();
    m_label->SetText(FormatText(m_nActivityPrepareContent, XUtil::FormatIntToMinuteStr(left)));
}

void PreparationBanner::ShowBegun() {
    // Ends the counting first, so this runs once for each count.
    m_fLastTick = -1;
    std::optional<ask::Activity> activity = ask::currentActivity();
    const XCfgActivity* row = activity ? XCfgActivityMgr::SP().GetConfig(activity->id) : nullptr;
    std::string name = row ? FormatText("[ffbb18][{0}][-]", row->name()) : "";
    m_label->SetText(name + ask::text(begunText));
    m_effect.Show(*m_root);
}

DESCRIBE(PreparationBanner) {
    CHILD(m_back).At("bg");
    CHILD(m_label).At("label");
}

} // namespace client
