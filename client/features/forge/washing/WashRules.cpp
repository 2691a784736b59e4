#include "client/features/forge/washing/WashRules.h"

#include <algorithm>
#include <bit>

#include "client/core/ask/Forge.h"
#include "client/core/ask/Functions.h"
#include "client/core/ask/OwnCharacter.h"
#include "client/features/forge/ForgePages.h"
#include "client/ui/services/XIconTipManager.h"
#include "core/EPD.h"
#include "tables/XCfgItem.h"
#include "ui/EUIPanel.h"

namespace client {

namespace {

const Answers g_canWashGear(ask::canWashGear, [] { return WashRules::ConditionEnough(); });

} // namespace

const XCfgWashRefine* WashRules::Of(const XUserItem& piece) {
    const XCfgItem* row = piece.CfgItem();
    return row ? XCfgWashRefineMgr::SP().GetConfig(static_cast<int>(row->WashRefineID())) : nullptr;
}

int WashRules::OpensAt(const XUserItem& piece, const XCfgWashRefine& rules) {
    return OpensAt(piece.CfgItem()->ItemType(), &rules);
}

int WashRules::OpensAt(int part, const XCfgWashRefine* rules) {
    auto place = static_cast<size_t>(part - 1);
    return rules && place < rules->OpenSlotLevel().size() ? static_cast<int>(rules->OpenSlotLevel()[place]) : 0;
}

int WashRules::FreeWashes(const XCfgWashRefine& rules) {
    return std::max(rules.WashNumber() - WashRefineNumber, 0);
}

int WashRules::MaterialFor(const XCfgWashRefine& rules, int kept) {
    constexpr uint32_t slots = 0b1111;
    return rules.MaterialCount()[static_cast<size_t>(std::popcount(static_cast<uint32_t>(kept) & slots))];
}

int WashRules::CountOpen(const XUserItem& piece) {
    constexpr int empty = 1; // an attribute without a value
    int count = 0;
    for (int i = 0; i < static_cast<int>(piece.smithAttrs.size()); ++i) {
        int attribute = piece.GetAttrID(piece.smithAttrs, i);
        count += attribute == empty || (attribute != 0 && piece.GetAttrValue(piece.smithAttrs, i) != 0);
    }
    return count;
}

bool WashRules::CheckRed(const XUserItem& piece, BagCounts& bag) {
    const XCfgWashRefine* rules = Of(piece);
    if (!rules || ask::ownAttribute(EPD::PROP_CREATURE_LEVEL) <= OpensAt(piece, *rules))
        return false;
    return FreeWashes(*rules) > 0 || bag.Of(rules->MaterialID()) >= MaterialFor(*rules, piece.locksmith);
}

bool WashRules::ConditionEnough() {
    if (!ask::isFunctionOpen(EUIPanel::eStrengthenWindowUI) || !ask::isFunctionOpen(EUIPanel::eWashRefinPage))
        return false;
    BagCounts bag;
    return std::ranges::any_of(GearInOrder(), [&bag](const auto& piece) { return CheckRed(*piece, bag); });
}

} // namespace client
