/*
 * Fills one row of the member list and passes taps on it back to the page. SetInfo stores the
 * member first, then writes the texts, the level, the colors and the rank icon from it. A row can
 * be given another member at any time, so each call sets whatever depends on the member or on the
 * place in the list.
 */
#include "client/features/guild/members/ScrollItem.h"

#include "client/core/ask/GameText.h"
#include "client/core/text/ColorTable.h"
#include "client/core/time/TimeUtils.h"
#include "client/toolbox/XUtil.h"
#include "client/ui/Parts.h"
#include "client/ui/services/UITools.h"
#include "tables/XCfgTouxian.h"

namespace client {

namespace {

constexpr int onlineText = 13220;

constexpr Color online = OfBytes(0, 230, 0), offline = OfBytes(240, 230, 220);
constexpr Color onlineSecond = OfBytes(248, 240, 226), offlineSecond = OfBytes(124, 124, 122); // class and power

} // namespace

XGuildMember::ScrollItem::ScrollItem(XGuildMember& page, SceneObject& row) : m_guildMember(&page), m_row(&row) {
    // The children must be found first, because the name gets a tap handler of its own below.
    FillFromChildren(*this, row);
    row.SetActive(true);
    OnTap(&row, {this, &ScrollItem::OnClickSelf});
    OnTap(m_name, {this, &ScrollItem::OnClickSelf});
}

void XGuildMember::ScrollItem::Destroy() {
    if (m_row)
        m_row->Destroy();
}

void XGuildMember::ScrollItem::SetInfo(int index, const Member& member) {
    m_index = index;
    // ShowLevel and ShowColors read m_info, not the parameter, so it must be stored before they
    // run.
    m_info = member;
    // The pairs refer to the label members themselves. The last text is a fixed one for a member
    // who is online (state 1), otherwise it is made from the last logout time.
    const std::pair<const Ref<Label>&, std::string> texts[] = {
        {m_name, std::string(member.name)},
        {m_pos, GuildManager::GetMemberPosStr(static_cast<GuildMemberPos>(member.socialStatus))},
        {m_race, XUtil::GetVocationName(member.job)},
        {m_fightPower, std::to_string(member.fightPower)},
        {m_contribute, std::to_string(member.curDonation)},
        {m_outLineTime, member.state == 1 ? ask::text(onlineText) : TimeUtils::getLoginOutTime(member.lastLogoutTime)},
    };
    for (const auto& [label, text] : texts) {
        if (label)
            label->SetText(text);
    }
    ShowLevel();
    ShowColors();
    // Stripes: rows 0, 2 and 4 show m_bg, rows 1 and 3 show m_bg1.
    SetShown(m_bg, index % 2 == 0);
    SetShown(m_bg1, index % 2 != 0);
    if (m_touXian) {
        m_touXian->Owner().SetActive(member.touXian > 0);
        // A rank that the table doesn't know leaves the picture unchanged.
        if (const XCfgTouxian* rank = XCfgTouxianMgr::SP().GetConfig(member.touXian))
            m_touXian->SetPictureName(std::string(rank->Name()));
    }
}

void XGuildMember::ScrollItem::ShowLevel() {
    // From 1 on, the peak level replaces the ordinary one: a peak of 3 shows the icon and "3", a
    // peak of 0 at level 85 shows "85" without the icon.
    int peak = UITools::PeakdnessLevel(m_info.circle, m_info.level);
    SetShown(m_peakIcon, peak >= 1);
    if (m_level)
        m_level->SetText(std::to_string(peak >= 1 ? peak : m_info.level));
}

void XGuildMember::ScrollItem::ShowColors() {
    bool isOnline = m_info.state == 1;
    for (const Ref<Label>* label : {&m_name, &m_pos, &m_level, &m_contribute, &m_outLineTime}) {
        if (*label)
            (*label)->SetColor(isOnline ? online : offline);
    }
    for (const Ref<Label>* label : {&m_race, &m_fightPower}) {
        if (*label)
            (*label)->SetColor(isOnline ? onlineSecond : offlineSecond);
    }
}

void XGuildMember::ScrollItem::SetHighlight(bool isChosen) {
    SetShown(m_highlight, isChosen);
}

void XGuildMember::ScrollItem::OnClickSelf(SceneObject*) {
    // The page gets the row itself and can ask it for Index and Info.
    if (m_guildMember)
        m_guildMember->OpenMenu(*this);
}

DESCRIBE(XGuildMember::ScrollItem) {
    CHILD(m_name).At("name").FirstBelow();
    CHILD(m_pos).At("pos").FirstBelow();
    CHILD(m_level).At("level").FirstBelow();
    CHILD(m_race).At("race").FirstBelow();
    CHILD(m_fightPower).At("fightpower").FirstBelow();
    CHILD(m_contribute).At("contribute").FirstBelow();
    CHILD(m_outLineTime).At("OutLineTimeLab");
    CHILD(m_highlight).At("highlight");
    CHILD(m_bg).At("bg");
    CHILD(m_bg1).At("bg1");
    CHILD(m_touXian).At("TouXianIcon");
    CHILD(m_peakIcon).At("icon");
}

} // namespace client
