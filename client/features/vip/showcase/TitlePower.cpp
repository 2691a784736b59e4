/*
 * Adds up what a title's attributes are worth in fight power to the player's own vocation, and
 * writes the sum into a label, cut to a whole number.
 */
#include "client/features/vip/showcase/TitlePower.h"

#include "client/core/ask/OwnCharacter.h"
#include "client/core/Helper.h"
#include "client/items/FightPower.h"
#include "client/tables/XStringManager.h"
#include "core/EPD.h"

namespace client {

float HandleAttackValue(const XCfgTitle& title) {
    int vocation = ask::ownAttribute(EPD::PROP_ACTOR_VOCATION);
    TableList<uint8_t> types = title.AttrType();
    TableList<float> amounts = title.AttrValue();
    float power = 0;
    // Types and amounts pair up by index. A type that the attribute table does not know is passed
    // over; a known one with no amount left is logged and adds nothing, and the sum goes on.
    for (size_t i = 0; i < types.size(); ++i) {
        const XCfgAttrID* attribute = XCfgAttrIDMgr::SP().GetConfig(types[i]);
        if (attribute && i < amounts.size())
            power += AttrFight(vocation, *attribute, amounts[i]);
        else if (attribute)
            Helper::LogFormat("XCfgTitle getPowerValue Length Not Enough from TitleId:{0}", title.id());
    }
    return power;
}

void ShowTitleAttack(Label* label, int titleId) {
    constexpr int powerText = 15296;
    if (!label)
        return;
    // The cast wraps around, so 65537 looks up title 1.
    const XCfgTitle* title = XCfgTitleMgr::SP().GetConfig(static_cast<uint16_t>(titleId));
    label->SetText(title ? XStringManager::SP().Format(powerText, static_cast<int>(HandleAttackValue(*title))) : "");
}

} // namespace client
