/*
 * Answers what a VIP level brings and how the player stands, from the tables and his own
 * attributes. The questions registered at the top let other features ask without knowing this
 * class; most of them lead into the methods below. A privilege's worth goes from its table row
 * through GetItemValue, which picks the level's column and then the place in its list. Buying a
 * card and using a limited item are the two actions here: the first is held back against repeats,
 * the second may end in a tip that leads to the VIP window.
 */
#include "client/features/vip/XVipManager.h"

#include <algorithm>

#include "client/core/ask/GameText.h"
#include "client/core/ask/OwnCharacter.h"
#include "client/core/ask/Vip.h"
#include "client/core/time/CMiniDateTime.h"
#include "client/core/XEventManager.h"
#include "client/items/ScriptRows.h"
#include "client/toolbox/GlobalData.h"
#include "core/EPD.h"
#include "engine/objects/Frame.h"
#include "protocol/VipRechargeSystem.h"
#include "tables/enVipPrivilege.h"
#include "tables/XCfgVip.h"
#include "tables/XCfgVipCard.h"
#include "ui/EUIPanel.h"

namespace client {

namespace {

// This is the bare grade, which stays after the VIP time has run out. GetVipLevel is the one that
// gives 0 then.
const Answers g_vipLevel(ask::vipLevel, [] { return ask::ownAttribute(EPD::PROP_ACTOR_VIP_GRADE); });
const Answers g_vipPrivilege(ask::vipPrivilege, [](int privilege, int level) {
    return XVipManager::SP().GetVipConf(privilege, level, 0);
});
const Answers g_vipAllowsItem(ask::vipAllowsItem, [](int itemId) { return XVipManager::SP().IsItemCanUse(itemId); });
const Answers g_healthRefills(ask::healthRefills, [](uint32_t level) {
    constexpr int refills = static_cast<int>(EVipConst::eVIP_AWARD_Money);
    return static_cast<uint32_t>(XVipManager::SP().GetVipAttri(refills, static_cast<int>(level)));
});

} // namespace

// --- What a level brings ---

float XVipManager::GetVipConf(int privilegeType, int vipLevel, int index) const {
    return GetItemValue(vipLevel, XCfgVipPrivilegeMgr::SP().GetOneRow(privilegeType), index);
}

float XVipManager::GetItemValue(int vipLevel, const XCfgVipPrivilege* privilegeItem, int index) {
    using Row = XCfgVipPrivilege;
    // Each level has its own column, so the level serves as the place in this array of getters:
    // level 3 calls vip3. The assertion below keeps the array and VipLevel in step when a level is
    // added.
    constexpr TableList<float> (Row::*levels[])()
        const = {&Row::vip0, &Row::vip1, &Row::vip2, &Row::vip3,  &Row::vip4,  &Row::vip5, &Row::vip6,
                 &Row::vip7, &Row::vip8, &Row::vip9, &Row::vip10, &Row::vip11, &Row::vip12};
    static_assert(std::size(levels) == VipLevel + 1);
    if (!privilegeItem || vipLevel < 0 || vipLevel > VipLevel)
        return 0;
    TableList<float> values = (privilegeItem->*levels[vipLevel])();
    // A negative index turns into a huge number here and so falls back to the first value, as one
    // past the end does. With the list {5}, index 3 gives 5; with {5, 8}, index 1 gives 8.
    auto place = static_cast<size_t>(index);
    return values.size() == 0 ? 0 : values[place < values.size() ? place : 0];
}

float XVipManager::ScriptItemValue(int vipLevel, const std::shared_ptr<XLuaRow>& privilegeItem, int index) const {
    // Scripts hold a row as an XLuaRow, so the table's own row is looked up by its "id" first.
    return GetItemValue(vipLevel, RowOf(XCfgVipPrivilegeMgr::SP(), privilegeItem, "id"), index);
}

// --- The player ---

bool XVipManager::isEffectiveVip() const {
    return ask::ownAttribute(EPD::PROP_ACTOR_VIP_EXPIRETIME) > 0;
}

int XVipManager::GetVipLevel() const {
    return isEffectiveVip() ? ask::ownAttribute(EPD::PROP_ACTOR_VIP_GRADE) : 0;
}

int XVipManager::GetVipSecondsLeft() const {
    if (!isEffectiveVip())
        return 0;
    auto end = static_cast<uint32_t>(ask::ownAttribute(EPD::PROP_ACTOR_VIP_EXPIRETIME));
    auto ends = static_cast<int64_t>(CMiniDateTime(end).decode().UnixTime());
    // A moment already past gives 0 and not a negative number: an end at 1000 with the server at
    // 1010 makes -10, then 0.
    return static_cast<int>(std::max<int64_t>(ends - GlobalData::G_ServerTime(), 0));
}

int XVipManager::GetTasteVipTimeDown() const {
    constexpr int trial = 4; // a card whose validity is told in seconds
    if (ask::ownAttribute(EPD::PROP_ACTOR_MONTHCARD_TYPE) != 0)
        return 0;
    int left = GetVipSecondsLeft();
    const XCfgVipCard* card = XCfgVipCardMgr::SP().GetConfig(trial);
    // For this card useDays holds seconds, so it can be compared with the time left. With 5000
    // seconds left and 1800 on the card the answer is 1800; without a row for the card it is 5000.
    return card ? std::min(left, card->useDays()) : left;
}

int XVipManager::GetVIPMonthCardCount() const {
    constexpr int monthCard = 1;
    return static_cast<int>(std::ranges::count(XCfgVipCardMgr::SP().Rows(), monthCard, &XCfgVipCard::type));
}

// --- Things that can be used only so often ---

void XVipManager::BuyMonthCard(int card) {
    constexpr double rest = 2, patience = 15; // seconds
    // Both waits count from the request, not from the answer. A card asked for at second 10 and
    // answered at 11 can be asked for again from 12 on; unanswered, from 25 on. Only the last card
    // is remembered, so a different one goes through at once.
    bool isRepeated = card == m_boughtCard && Frame::RealTime() < m_boughtAt + (m_isAnswered ? rest : patience);
    if (isRepeated)
        return;
    m_boughtCard = card;
    m_boughtAt = Frame::RealTime();
    m_isAnswered = false;
    VipRechargeSystemFunction::BuyMonthCard(0, static_cast<uint8_t>(card));
}

bool XVipManager::IsItemCanUse(int itemId) {
    constexpr int title = 3268, format = 3269;
    bool isLimited = std::ranges::any_of(XCfgVipPrivilegeMgr::SP().Rows(), [itemId](const XCfgVipPrivilege& row) {
        return row.id() == enVipPrivilege::GoldBric && std::ranges::count(row.addparam(), itemId) > 0;
    });
    // An item that no GoldBric row lists is free to use whatever the counter says; a listed one
    // needs a counter other than 0.
    if (!isLimited || ask::ownAttribute(EPD::PROP_ENTITY_USE_JINGZHUAN_TIMES) != 0)
        return true;
    ShowGuideTextTip(enVipPrivilege::GoldBric, {this, &XVipManager::OnToGuide}, ask::text(title), ask::text(format));
    return false;
}

void XVipManager::ShowGuideTextTip(int, const ClickHandler& m_Delegate, const std::string& title,
                                   const std::string& strFormat) {
    int last = XCfgVipMgr::SP().GetRowCount() - 1;
    // Levels count from 0, so the last one is the number of rows less one. With 13 rows that is
    // 12: grade 5 is told of level 6, while grades 11 and 12 both arrive at 12 and get no tip.
    int next = std::max(0, std::min(ask::ownAttribute(EPD::PROP_ACTOR_VIP_GRADE) + 1, last));
    if (next == last)
        return;
    auto allowed = static_cast<int>(GetVipConf(enVipPrivilege::GoldBric, next, 0));
    SendEvent(EEvent::GuideTextTip, title, m_Delegate, FormatText(strFormat, 1, next, allowed));
}

void XVipManager::OnToGuide(SceneObject*) {
    SendEvent(EEvent::UI_Hide, EUIPanel::eRolePropUI);
    SendEvent(EEvent::UI_Show, EUIPanel::eVipUI);
}

DESCRIBE(XVipManager) {
    METHOD(Sp);
    FIELD(VipLevel);
    METHOD(LoadPrivilegeConfig);
    METHOD(GetVipConf);
    // Scripts know this one as GetItemValue, the name that the static method has in C++.
    self.Method<&XVipManager::ScriptItemValue>("GetItemValue");
    METHOD(GetVipLevel);
    METHOD(isEffectiveVip);
    METHOD(IsItemCanUse);
    METHOD(ShowGuideTextTip);
    METHOD(OnToGuide);
    METHOD(GetVIPMonthCardCount);
    METHOD(GetTasteVipTimeDown);
    OVERLOAD(GetVipAttri, int(XVipManager::*)(int) const);
    OVERLOAD(GetVipAttri, int(XVipManager::*)(int, int) const);
}

} // namespace client
