// What the player is as a VIP and what that brings him. Nothing is kept: his attributes and the tables are read
// whenever somebody asks, so that answers follow the server at once.
#pragma once

#include "client/core/Singleton.h"
#include "client/tables/XLuaRow.h"
#include "engine/objects/Callback.h"
#include "tables/XCfgVipPrivilege.h"

namespace client {

enum class EVipConst { eVIP_AWARD_Money = 0 };

class XVipManager : public XSingleton<XVipManager> {
    DESCRIBED(XVipManager, Object)

public:
    using ClickHandler = Callback<void(SceneObject*)>;

    static constexpr int VipLevel = 12; // the highest one

    void LoadPrivilegeConfig() {} // the table is read where it is asked

    // --- What a level brings: `privilegeType` is one of enVipPrivilege. 0 when nobody knows. ---
    // Lists have a value for each index, or one for all.
    float GetVipConf(int privilegeType, int vipLevel, int index) const;
    static float GetItemValue(int vipLevel, const XCfgVipPrivilege* privilegeItem, int index);
    int GetVipAttri(int /*EVipConst*/ eType) const { return 0; } // no level brings any of these
    int GetVipAttri(int eType, int vipLvl) const { return 0; }

    // --- The player ---
    bool isEffectiveVip() const;     // it hasn't run out
    int GetVipLevel() const;         // 0 when it has; PROP_ACTOR_VIP_GRADE keeps the last one
    int GetVipSecondsLeft() const;   // until it runs out; 0 when it has
    int GetTasteVipTimeDown() const; // the same for those who are only trying it
    int GetVIPMonthCardCount() const;

    // The same one again only once the server has answered, and after a moment, or two quick taps would pay twice.
    void BuyMonthCard(int card);
    void EndPurchase() { m_isAnswered = true; }

    // Some things can be used only so often. If he can't, he is told which level helps.
    bool IsItemCanUse(int itemId);
    // Names the next level and how many such things it allows. The last level is a secret.
    void ShowGuideTextTip(int privilegeType, const ClickHandler& m_Delegate, const std::string& title,
                          const std::string& strFormat);
    void OnToGuide(SceneObject* go); // to the VIP window

private:
    int m_boughtCard = 0;
    double m_boughtAt = 0; // by the frame's clock
    bool m_isAnswered = true;

    float ScriptItemValue(int vipLevel, const std::shared_ptr<XLuaRow>& privilegeItem, int index) const;
};

} // namespace client
