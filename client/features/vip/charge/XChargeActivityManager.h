// What the game server says about buying: when each charge activity opens and how long it lasts, what the player has
// paid and spent meanwhile and which rewards he took for it, and which gifts he has bought.
#pragma once

#include <cstdint>
#include <map>
#include <span>
#include <string>
#include <vector>

#include "client/core/Singleton.h"
#include "protocol/ActivitySystem.h"
#include "protocol/Misc2.h"
#include "tables/XCfgGroupBuy.h"

namespace client {

class XChargeActivityManager : public XSingleton<XChargeActivityManager> {
    DESCRIBED(XChargeActivityManager, Object)

public:
    using OpenTime = SActivitySystemSendChargeOpenTime::data_t;
    using GiftState = SMisc2SendChargeGiftBuyStates::StateList_t;
    using GroupBuyRows = std::vector<const XCfgGroupBuy*>;

    // Places in the list of open times.
    enum class ActivityOpen { ActivityEntire, GroupBuy, TotalCharge, TotalCost };
    // What a reward of a group purchase asks for.
    enum class ChargeCondType { ChargeRoleCount, RoleLevel, RoleChargeNum, RoleCostNum };

    // --- What the server says ---
    void SetChargeData(int num, int groupBuyCharge, int totalChargeCount, int totalCostCount,
                       uint32_t groupBuyRewardState, uint32_t totalChargeRewardState, uint32_t totalCostRewardState);
    void SetChargeOpenTimeList(std::span<const OpenTime> data);
    void setChargeBuyStates(std::span<const GiftState> states) {
        _chargeGiftBuyStates = {states.begin(), states.end()};
    }
    // The player leaves. Open times are the same for everybody, and stay.
    void Reset();

    // --- Activities, by their places. What is still to come counts as open. ---
    bool IsChargeActivityOpen(int item) const;
    std::string GetOpenTime(int item) const;  // on the device's clock; empty for what the server doesn't know
    std::string GetCloseTime(int item) const; // two seconds before its last day ends

    int GetChargeData() const { return m_chargeCount; }
    int GetGroupBuyCharge() const { return m_meGroupBuyCharge; }
    int GetTotalCharge() const { return m_meTotalChargeCount; }
    int GetTotalCost() const { return m_meTotalCostCount; }

    // --- Rewards that he took: one bit for each ---
    bool IsGroupBuyRewardGet(int index) const { return GetBoolValue(m_groupBuyRewardState, index); }
    bool IsTotalChargeRewardGet(int index) const { return GetBoolValue(m_totalChargeRewardState, index); }
    bool IsTotalCostRewardGet(int index) const { return GetBoolValue(m_totalCostRewardState, index); }
    static bool GetBoolValue(uint32_t rewardState, int offSet) { return (rewardState >> (offSet & 31) & 1) != 0; }

    // --- Gifts for real money ---
    static constexpr int unknownGift = -1, boughtGift = 1; // with any other state he can buy it
    int getChargeBuyStateByChargeType(int type) const;

    // --- Rewards of group purchases, by their type ---
    const std::map<int, GroupBuyRows>& GetGroupBuyDic();
    const GroupBuyRows* GetGroupBuyList(int index); // none for a type without rewards

private:
    const OpenTime* At(int item) const;
    void InitGroupBuyCfg();

    std::map<int, GroupBuyRows> m_groupBuyDic;
    std::vector<OpenTime> m_openTimeList;
    int m_chargeCount = 0, m_meGroupBuyCharge = 0, m_meTotalChargeCount = 0, m_meTotalCostCount = 0;
    uint32_t m_groupBuyRewardState = 0, m_totalChargeRewardState = 0, m_totalCostRewardState = 0;
    std::vector<GiftState> _chargeGiftBuyStates;
};

} // namespace client
