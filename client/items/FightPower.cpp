/*
 * Adds up power by looking up each attribute's row and multiplying the value by the weight for the
 * class. Both sums go through AttrFight, and an attribute without a row adds nothing.
 */
#include "client/items/FightPower.h"

#include "client/core/ask/OwnCharacter.h"
#include "client/core/Helper.h"
#include "core/EPD.h"

namespace client {

float AttrFight(int job, const XCfgAttrID& attribute, float value) {
    switch (job) {
    case 1:
        return value * attribute.Valuation1();
    case 2:
        return value * attribute.Valuation2();
    case 3:
        return value * attribute.Valuation3();
    case 4:
        return value * attribute.Valuation4();
    default:
        return 0;
    }
}

float FightPowerOf(int job, TableList<uint8_t> types, TableList<float> values, std::string_view missing, int itemId) {
    float power = 0;
    for (size_t i = 0; i < types.size(); ++i) {
        const XCfgAttrID* attribute = XCfgAttrIDMgr::SP().GetConfig(types[i]);
        // Three types with two values add two products and log one error. A type without a row is
        // passed over silently.
        if (attribute && i < values.size())
            power += AttrFight(job, *attribute, values[i]);
        else if (attribute)
            Helper::LogErrorFormat("{0}{1}", missing, itemId);
    }
    return power;
}

float FightPowerOf(const XCfgItem& row) {
    constexpr int lastJob = 3;
    int job = row.UseVocation() ? row.UseVocation() : ask::ownAttribute(EPD::PROP_ACTOR_VOCATION);
    float power = 0;
    // A class above 3 never enters the loop and gets 0, although AttrFight has a weight for class
    // 4.
    for (size_t i = 0; i < row.AttrTypes().size() && job <= lastJob; ++i) {
        if (const XCfgAttrID* attribute = XCfgAttrIDMgr::SP().GetConfig(row.AttrTypes()[i]))
            power += AttrFight(job, *attribute, row.AttrValues()[i]);
    }
    return power;
}

} // namespace client
