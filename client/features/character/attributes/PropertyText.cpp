/*
 * Turns a row of RoleProp into the text of its value. Numbers come from the server's list, kept
 * here for all callers, or from the player, and the row's BuffType decides which goes first. Of
 * chooses between plain and percentage, and the two Get methods read one attribute each.
 */
#include "client/features/character/attributes/PropertyText.h"

#include "client/world/entities/XMainPlayer.h"
#include "engine/base/FormatText.h"
#include "tables/XCfgAttrID.h"

namespace client {

namespace {

constexpr int playersOwn = 1; // a BuffType: whatever the server's list says

} // namespace

void PropertyText::ExtentProperty(const SMiscSendExtentPro& info) {
    extentPropertyDic.clear();
    for (const auto& share : info.floatArray)
        extentPropertyDic[share.type] = Value(share.value);
    // Whole numbers come second, so they win where both arrays name the same attribute.
    for (const auto& number : info.intArray)
        extentPropertyDic[number.type] = Value(number.value);
}

std::string PropertyText::Of(const XCfgRoleProp& row) {
    TableList<int32_t> ids = row.showIndex();
    if (ids.empty())
        return "";
    int type = row.BuffType();
    // For an attribute in the server's list, XCfgAttrID says whether it is a percentage; otherwise
    // the row does. The first attribute decides for both ends of a range.
    const XCfgAttrID* attribute =
        type != playersOwn && extentPropertyDic.contains(ids[0]) ? XCfgAttrIDMgr::SP().GetConfig(ids[0]) : nullptr;
    bool isShare = (attribute ? attribute->PercentShow() : row.PercentShow()) > 0;
    auto read = [&](int id) { return isShare ? GetPropPecString(id, type) + "%" : GetPropShowStr(id, type); };
    return ids.size() > 1 ? read(ids[0]) + "-" + read(ids[1]) : read(ids[0]);
}

std::string PropertyText::GetPropShowStr(int index, int buffType) {
    auto told = extentPropertyDic.find(index);
    if (buffType != playersOwn && told != extentPropertyDic.end())
        return told->second.ToText();
    XMainPlayer* player = XMainPlayer::Get();
    if (!player)
        return "0";
    if (index == EPD::PROP_CREATURE_MAXHP || index == EPD::PROP_CREATURE_MAXHP2)
        return std::to_string(player->MaxHp());
    return player->DynGetPropShowStr(index);
}

std::string PropertyText::GetPropPecString(int index, int buffType) {
    float share = 0;
    auto told = extentPropertyDic.find(index);
    // Unlike GetPropShowStr, this doesn't fall back on the player: a row of another BuffType that
    // isn't in the list reads 0.0.
    if (XMainPlayer* player = XMainPlayer::Get(); player && buffType == playersOwn)
        share = player->DynamicAttrs().GetFloat(index);
    else if (told != extentPropertyDic.end())
        share = told->second.To<float>().value_or(0);
    // Shares are fractions: 0.125 reads "12.5".
    return FormatText("{0:N1}", share * 100);
}

} // namespace client
