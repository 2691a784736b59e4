/*
 * Keeps what the game server tells about charge activities and bought gifts, and answers questions
 * about it. The listeners pass messages to the singleton's setters; those for charge data and open
 * times store the values and then send events, so that listeners can read them anew. Activities
 * are addressed by their position in the last list of open times. Rows for group purchases come
 * from the configuration instead and are sorted by type on first use.
 */
#include "client/features/vip/charge/XChargeActivityManager.h"

#include <algorithm>
#include <ranges>

#include "client/core/Forgets.h"
#include "client/core/time/DateTime.h"
#include "client/core/XEventManager.h"
#include "client/toolbox/GlobalData.h"
#include "client/ui/XUIManager.h"
#include "client/world/entities/XMainPlayer.h"

namespace client {

namespace {

constexpr int64_t secondsOfDay = 86'400;
constexpr const char* timeForm = "yyyy.MM.dd HH:mm:ss";

const Hear<SActivitySystemSendChargeData> g_data([](const SActivitySystemSendChargeData& message) {
    XChargeActivityManager::SP().SetChargeData(message.num, message.groupBuyCharge, message.totalChargeCount,
                                               message.totalCostCount, message.groupbuyRewardState,
                                               message.totalChargeRewardState, message.totalCostRewardState);
});
const Hear<SActivitySystemSendChargeOpenTime> g_times([](const SActivitySystemSendChargeOpenTime& message) {
    XChargeActivityManager::SP().SetChargeOpenTimeList(message.data);
});
const Hear<SMisc2SendChargeGiftBuyStates> g_gifts([](const SMisc2SendChargeGiftBuyStates& message) {
    XChargeActivityManager::SP().setChargeBuyStates(message.StateList);
});

const Forgets g_activities(Forgetting::ChargeActivity, [] { XChargeActivityManager::SP().Reset(); });

} // namespace

void XChargeActivityManager::SetChargeData(int num, int groupBuyCharge, int totalChargeCount, int totalCostCount,
                                           uint32_t groupBuyRewardState, uint32_t totalChargeRewardState,
                                           uint32_t totalCostRewardState) {
    m_chargeCount = num;
    m_meGroupBuyCharge = groupBuyCharge;
    m_meTotalChargeCount = totalChargeCount;
    m_meTotalCostCount = totalCostCount;
    m_groupBuyRewardState = groupBuyRewardState;
    m_totalChargeRewardState = totalChargeRewardState;
    m_totalCostRewardState = totalCostRewardState;
    // Sent once all the values are in place, so a listener doesn't see old and new ones mixed.
    SendEvent(EEvent::Activity_ChargeData_Refresh);
}

void XChargeActivityManager::SetChargeOpenTimeList(std::span<const OpenTime> data) {
    // The data is copied because a span doesn't own what it points to. The old list is replaced as
    // a whole, so a position may mean another activity afterwards.
    m_openTimeList = {data.begin(), data.end()};
    SendEvent(EEvent::Activity_ChargeBtnState_Change);
    SendEvent(EEvent::Activity_ChargeData_Refresh);
}

// Clears the sums, reward states and gift states without sending an event. The open times and the
// rows for group purchases stay. The state of the gift bag is kept on the player, so it has to be
// cleared there, if there is a player.
void XChargeActivityManager::Reset() {
    m_chargeCount = m_meGroupBuyCharge = m_meTotalChargeCount = m_meTotalCostCount = 0;
    m_groupBuyRewardState = m_totalChargeRewardState = m_totalCostRewardState = 0;
    _chargeGiftBuyStates.clear();
    if (XMainPlayer* player = XMainPlayer::Get())
        player->ChargeGiftBagState = 0;
}

// --- Activities ---

const XChargeActivityManager::OpenTime* XChargeActivityManager::At(int item) const {
    // Null for a negative position or one past the end; the callers rely on that instead of
    // checking by themselves. The pointer is good only until the next list of open times arrives.
    return item >= 0 && static_cast<size_t>(item) < m_openTimeList.size() ? &m_openTimeList[static_cast<size_t>(item)]
                                                                          : nullptr;
}

bool XChargeActivityManager::IsChargeActivityOpen(int item) const {
    const OpenTime* activity = At(item);
    // lastTime counts days: with an openTime of 1,000,000 and a lastTime of 2, the activity is
    // open while the server's time is below 1,172,800. The 64-bit constant keeps the product from
    // overflowing an int.
    return activity && GlobalData::G_ServerTime() < activity->openTime + activity->lastTime * secondsOfDay;
}

std::string XChargeActivityManager::GetOpenTime(int item) const {
    const OpenTime* activity = At(item);
    return activity ? DateTime::FromUnixTime(activity->openTime).ToText(timeForm) : "";
}

std::string XChargeActivityManager::GetCloseTime(int item) const {
    constexpr int64_t longest = 2'900'000; // days; later ones have no date
    const OpenTime* activity = At(item);
    if (!activity)
        return "";
    // Limited before the multiplication, so that an extreme value from the server can't lead to a
    // date beyond what DateTime holds.
    int64_t days = std::clamp<int64_t>(activity->lastTime, 0, longest);
    // Two seconds are taken off so that the text shows the last day rather than the one after: one
    // day from 00:00:00 gives 86,398 seconds and ends at 23:59:58 of the same day.
    return DateTime::FromUnixTime(activity->openTime)
        .AddSeconds(static_cast<double>(days * secondsOfDay - 2))
        .ToText(timeForm);
}

// --- Gifts ---

int XChargeActivityManager::getChargeBuyStateByChargeType(int type) const {
    constexpr int giftBag = 1; // the server tells its state by itself
    if (type == giftBag) {
        // This state comes in a message of its own and is stored on the player, not in the list
        // below.
        const XMainPlayer* player = XMainPlayer::Get();
        return player ? player->ChargeGiftBagState : unknownGift;
    }
    // Searched from the back, so the latest entry counts when a type occurs twice: with states 0
    // and then 1 for type 5, the answer is 1.
    for (const GiftState& gift : _chargeGiftBuyStates | std::views::reverse) {
        if (gift.Chargetype == type)
            return gift.buyState;
    }
    return unknownGift;
}

// --- Group purchases ---

void XChargeActivityManager::InitGroupBuyCfg() {
    if (!m_groupBuyDic.empty())
        return;
    // Pointers to the table's rows are kept, not copies, so the rows must stay where they are.
    // Within a type they keep the table's order.
    for (const XCfgGroupBuy& row : XCfgGroupBuyMgr::SP().Rows())
        m_groupBuyDic[row.groupBuyType()].push_back(&row);
}

const std::map<int, XChargeActivityManager::GroupBuyRows>& XChargeActivityManager::GetGroupBuyDic() {
    InitGroupBuyCfg();
    return m_groupBuyDic;
}

const XChargeActivityManager::GroupBuyRows* XChargeActivityManager::GetGroupBuyList(int index) {
    // Going through GetGroupBuyDic makes sure that the map is filled before the search. Using find
    // rather than the index operator keeps an unknown type from adding an empty group; such a type
    // gives null.
    auto found = GetGroupBuyDic().find(index);
    return found == m_groupBuyDic.end() ? nullptr : &found->second;
}

DESCRIBE(XChargeActivityManager) {
    METHOD(Sp);
    METHOD(IsChargeActivityOpen);
    METHOD(GetOpenTime);
    METHOD(GetCloseTime);
    METHOD(GetChargeData);
    METHOD(GetGroupBuyCharge);
    METHOD(GetTotalCharge);
    METHOD(GetTotalCost);
    METHOD(IsGroupBuyRewardGet);
    METHOD(IsTotalChargeRewardGet);
    METHOD(IsTotalCostRewardGet);
    METHOD(getChargeBuyStateByChargeType);
}

} // namespace client
