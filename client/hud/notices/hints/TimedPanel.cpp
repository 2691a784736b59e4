#include "client/hud/notices/hints/TimedPanel.h"

#include "client/core/text/WithLines.h"
#include "client/core/XEventManager.h"
#include "client/tables/XStringManager.h"
#include "client/ui/Parts.h"
#include "engine/objects/Frame.h"
#include "engine/widgets/motion/Tweens.h"
#include "engine/widgets/text/Label.h"

namespace client {

void TimedPanel::Begin(int seconds) {
    Owner().SetActive(true);
    m_end = Frame::Time() + seconds;
    m_left = 0;
    CancelCalls(&TimedPanel::Count);
    CallRepeating(&TimedPanel::Count, 0, 0);
}

void TimedPanel::Count() {
    int left = static_cast<int>(m_end - Frame::Time());
    if (left < 1)
        End();
    else if (left != std::exchange(m_left, left))
        ShowLeft(left);
}

void TimedPanel::End() {
    CancelCalls(&TimedPanel::Count);
    Owner().SetActive(false);
    OnEnd();
}

void TimedPanel::Write(const char* label, const std::string& text) const {
    client::Write(&Owner(), label, text);
}

void TimedPanel::EndsBy(const char* button) {
    OnTap(Owner().Find(button), {this, &TimedPanel::End});
}

// --- Monsters ---

void MonsterCountdown::SetMonsterRefresh(int leftTime, const std::string& text, const std::string& extra) {
    Begin(leftTime);
    Value seconds = leftTime;
    Write("bglabel", WithLines(XStringManager::FormatWith(text, {&seconds, 1})));
    ShowLeft(leftTime);
    if (extra == "showicon")
        CallLater(&MonsterCountdown::showIcon, leftTime);
}

void MonsterCountdown::ShowLeft(int seconds) {
    Write("label", std::to_string(seconds));
}

void MonsterCountdown::showIcon() {
    SendEvent(EEvent::Skill_Hide, false);
}

void MonsterCountdownLine::SetMonsterRefreshBellowTip(const std::string& text) {
    constexpr double stays = 3;
    Owner().SetActive(true);
    Label* label = Owner().GetComponentBelow<Label>(true);
    label->SetText(text);
    if (auto* fade = label->GetComponent<AlphaTween>())
        fade->Restart();
    CancelCalls(&MonsterCountdownLine::Hide);
    CallLater(&MonsterCountdownLine::Hide, stays);
}

DESCRIBE(TimedPanel) {}
DESCRIBE(MonsterCountdown) {}
DESCRIBE(MonsterCountdownLine) {}

} // namespace client
