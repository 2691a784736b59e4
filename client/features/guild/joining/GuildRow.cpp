/*
 * Draws one guild of the list into a row that is used again for other guilds as the list scrolls.
 * SetInfo therefore sets or hides each part anew, so that nothing of the previous guild remains.
 * The choice and the applied mark come separately through SetSelect and setApplyState, because
 * they can change while the guild's data stays the same. A tap sends out only the row's index, and
 * the listener looks up the guild.
 */
#include "client/features/guild/joining/GuildRow.h"

#include "client/core/ask/GameText.h"
#include "client/core/Helper.h"
#include "client/core/text/ColorTable.h"
#include "client/core/XEventManager.h"
#include "client/ui/Parts.h"
#include "tables/XCfgTouxian.h"

namespace client {

namespace {

constexpr int appliedText = 13254, gradeText = 405, ungradedText = 14379;

struct Medal {
    const char* picture;
    Color color; // of the letters
};
constexpr Medal medals[] = {
    {"one", OfBytes(255, 210, 0)}, {"two", OfBytes(70, 160, 255)}, {"three", OfBytes(0, 230, 0)}};
constexpr Color usual = OfBytes(240, 230, 220);

// Switches the whole object on or off. The size is taken after the picture is set, because it
// depends on that picture. With an empty name the sprite keeps the picture it has.
void ShowSprite(const Ref<Sprite>& sprite, bool isShown, const std::string& picture) {
    if (!sprite)
        return;
    sprite->Owner().SetActive(isShown);
    if (!isShown || picture.empty())
        return;
    sprite->SetPictureName(picture);
    sprite->TakeOwnSize();
}

} // namespace

void GuildRow::initUI(SceneObject* row) {
    XUIItemBase::initUI(row);
    FillFromChildren(*this, *row);
    OnTap(row, {this, &GuildRow::OnClickItem});
    Write(_applyStateLabel, ask::text(appliedText));
}

void GuildRow::OnClickItem(SceneObject*) {
    Helper::Log("XAddGuild OnClickItem");
    SendEvent(EEvent::Guild_ClickItem, m_index);
}

void GuildRow::SetInfo(int index, const GuildManager::Guild& guild) {
    m_index = index;
    ShowPlace();
    Write(m_nameLabel, std::string(guild.guildName));
    Write(m_levelLabel, fmt::format("LV{}", guild.guildLevel));
    Write(m_memberCountLabel, fmt::format("{}/{}", guild.memeberNum, guild.maxMemeberNum));
    Write(m_leaderLabel, std::string(guild.leaderName));
    Write(m_fightPowerLabel, FightPowerText(guild));
    ShowSprite(m_vipBg, guild.vip != 0, fmt::format("VIP{}", guild.vip));
    // The table is asked only for numbers above 0; a number without a row gives an empty picture
    // name.
    const XCfgTouxian* rank = guild.touXian > 0 ? XCfgTouxianMgr::SP().GetConfig(guild.touXian) : nullptr;
    ShowSprite(_touXianIcon, guild.touXian > 0, rank ? std::string(rank->Name()) : "");
}

void GuildRow::ShowPlace() {
    // Places count from 0, so 0 to 2 have medals and place 3 is the first to show its number, "4".
    bool hasMedal = m_index < std::ssize(medals);
    if (_medalIocn) {
        // Only the sprite is disabled, not its object: the rank label is a child of "medal" and
        // would vanish with it.
        _medalIocn->SetEnabled(hasMedal);
        if (hasMedal)
            _medalIocn->SetPictureName(medals[m_index].picture);
    }
    if (m_rankLabel)
        m_rankLabel->SetEnabled(!hasMedal);
    Write(m_rankLabel, std::to_string(m_index + 1));
    for (const Ref<Label>* label :
         {&m_rankLabel, &m_nameLabel, &m_levelLabel, &m_memberCountLabel, &m_leaderLabel, &m_fightPowerLabel}) {
        if (*label)
            (*label)->SetColor(hasMedal ? medals[m_index].color : usual);
    }
    // Even and odd places take different backgrounds, which gives the list its stripes.
    SetShown(_bg, m_index % 2 == 0);
    SetShown(_bg1, m_index % 2 != 0);
}

// The server sends ten times the power, or a grade instead: every ten of them share a letter.
std::string GuildRow::FightPowerText(const GuildManager::Guild& guild) {
    constexpr int step = 10, ungraded = 4;
    constexpr std::string_view letters = "SABC";
    // Grade 0 means that the power itself is shown, a tenth of what was sent, rounded up: 101
    // gives 11 and 100 gives 10. The sum is made in 64 bits so that adding 9 can't overflow.
    if (guild.grade == 0)
        return std::to_string((uint64_t{guild.fightPower} + 9) / 10);
    // Grade 25 falls in group 2 and gets "B", grades 1 to 9 get "S". Group 4, from 40 to 49, has a
    // text of its own, and groups beyond it show the grade text without a letter.
    int group = guild.grade / step;
    if (group == ungraded)
        return ask::text(ungradedText);
    bool hasLetter = group >= 0 && group < std::ssize(letters);
    return (hasLetter ? std::string(1, letters[static_cast<size_t>(group)]) : "") + ask::text(gradeText);
}

void GuildRow::SetSelect(bool isSelected) {
    SetShown(m_highlight, isSelected);
}

void GuildRow::setApplyState(bool hasApplied) {
    SetShown(_applyStateLabel, hasApplied);
}

DESCRIBE(GuildRow) {
    CHILD(m_rankLabel).At("medal/Label");
    CHILD(m_nameLabel).At("name");
    CHILD(m_levelLabel).At("level");
    CHILD(m_memberCountLabel).At("membercount");
    CHILD(m_leaderLabel).At("leader");
    CHILD(m_fightPowerLabel).At("fightpower");
    CHILD(_applyStateLabel).At("ApplyState");
    CHILD(_medalIocn).At("medal");
    CHILD(m_vipBg).At("name/vipbg");
    CHILD(_touXianIcon).At("TouXianIcon");
    CHILD(m_highlight).At("highlight");
    CHILD(_bg).At("bg");
    CHILD(_bg1).At("bg1");
}

} // namespace client
