/*
 * Fills one reusable list row with an applicant and turns taps into messages. The tap handlers set
 * up in initUI read m_index when the tap comes, so SetInfo can give the row to another applicant
 * without wiring it again. A tap on the row itself goes out as an event, while the two buttons
 * answer through Click.
 */
#include "client/features/guild/joining/ApplicantRow.h"

#include "client/core/ask/GameText.h"
#include "client/core/XEventManager.h"
#include "client/toolbox/XUtil.h"
#include "client/ui/Parts.h"

namespace client {

namespace {

constexpr int rebirthText = 3006;

} // namespace

void ApplicantRow::initUI(SceneObject* row) {
    XUIItemBase::initUI(row);
    FillFromChildren(*this, *row);
    OnTap(row, {this, [this] { SendEvent(EEvent::Guild_ClickCheckItem, m_index); }});
    OnTap(m_refuseBtn, {this, [this] { Click(m_index, false); }});
    OnTap(m_acceptBtn, {this, [this] { Click(m_index, true); }});
}

void ApplicantRow::SetInfo(int index, const GuildManager::Applicant& applicant) {
    m_index = index;
    std::string level = std::to_string(applicant.nLevel);
    // With nCircle 2 and nLevel 80 the label reads "2", the rebirth text, then "80"; with nCircle
    // 0 it is plain "80".
    if (applicant.nCircle > 0)
        level = std::to_string(applicant.nCircle) + ask::text(rebirthText) + level;
    Write(m_nameLabel, std::string(applicant.sActorName));
    Write(m_levelLabel, level);
    Write(m_raceLabel, XUtil::GetVocationName(applicant.bJob));
    Write(m_fightPowerLabel, std::to_string(applicant.fightPower));
}

void ApplicantRow::SetSelect(bool isSelected) {
    SetShown(m_highlight, isSelected);
}

DESCRIBE(ApplicantRow) {
    CHILD(m_nameLabel).At("name");
    CHILD(m_levelLabel).At("level");
    CHILD(m_raceLabel).At("race");
    CHILD(m_fightPowerLabel).At("fightpower");
    CHILD(m_highlight).At("highlight");
    CHILD(m_refuseBtn).At("RefuseBtn");
    CHILD(m_acceptBtn).At("AcceptBtn");
}

} // namespace client
