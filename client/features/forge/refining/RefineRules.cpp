#include "client/features/forge/refining/RefineRules.h"

#include <algorithm>
#include <map>

#include "client/core/ask/Forge.h"
#include "client/core/ask/Functions.h"
#include "client/core/ask/OwnCharacter.h"
#include "client/features/forge/ForgePages.h"
#include "client/items/FightPower.h"
#include "client/items/OwnThings.h"
#include "client/items/XEquipManager.h"
#include "client/ui/services/XIconTipManager.h"
#include "core/EPD.h"
#include "tables/XCfgAttrID.h"
#include "ui/EUIPanel.h"

namespace client {

namespace {

const Answers g_canRefineGear(ask::canRefineGear, [] {
    if (!ask::isFunctionOpen(EUIPanel::eJinlianPage))
        return false;
    BagCounts bag;
    return std::ranges::any_of(GearInOrder(), [&bag](const auto& piece) { return CanRefine(*piece, bag); });
});

using Sums = std::map<int, float>; // by attributes

// What a share of each attribute is worth, where `of` tells how much there is of it.
template <class Amounts>
float PowerOf(const Sums& shares, const Amounts& of) {
    int job = ask::ownAttribute(EPD::PROP_ACTOR_VOCATION);
    float power = 0;
    for (const auto& [attribute, share] : shares) {
        auto amount = of.find(static_cast<typename Amounts::key_type>(attribute));
        const XCfgAttrID* row = XCfgAttrIDMgr::SP().GetConfig(attribute);
        constexpr int classes = 3;
        if (amount != of.end() && row && job <= classes)
            power += AttrFight(job, *row, share * amount->second);
    }
    return power;
}

void AddGems(const XUserItem& piece, Sums& gems) {
    for (uint16_t hole : piece.wHoles) {
        const XCfgItem* gem = hole != 0 ? XCfgItemMgr::SP().GetConfig(hole) : nullptr;
        for (size_t i = 0; gem && i < gem->AttrTypes().size(); ++i)
            gems[gem->AttrTypes()[i]] += gem->AttrValues()[i];
    }
}

} // namespace

RefineLine RefineLine::Of(const XCfgJingLiang& row, RefineKind kind) {
    if (kind == RefineKind::Piece)
        return {row.ShenBingType(),           row.ShenBingStr(),
                row.ShenBingValue(),          row.ShenBingNeedGoods(),
                row.ShenBingNeedGoodsCount(), row.ShenBingSuccessValuePro(),
                row.ShenBingSuccessDiamon(),  row.ShenBingSuccessGoods()};
    return {row.BaoShiType(),           row.BaoShiStr(),
            row.BaoShiValue(),          row.BaoShiNeedGoods(),
            row.BaoShiNeedGoodsCount(), row.BaoShiSuccessValuePro(),
            row.BaoShiSuccessDiamon(),  row.BaoShiSuccessGoods()};
}

int RefineLevel(const XUserItem& piece, RefineKind kind) {
    return kind == RefineKind::Piece ? piece.godequiplv : piece.diamonlv;
}

const XCfgJingLiang* RefineRowOf(const XUserItem& piece) {
    const XCfgItem* kind = piece.CfgItem();
    const XCfgJingLiang* row = kind ? XCfgJingLiangMgr::SP().GetConfig(kind->ItemType()) : nullptr;
    return row && kind->EquipLevel() >= row->NeedCircle() ? row : nullptr;
}

bool CanRefine(const XUserItem& piece, BagCounts& bag) {
    const XCfgJingLiang* row = RefineRowOf(piece);
    return row && std::ranges::any_of(std::array{RefineKind::Piece, RefineKind::Gems}, [&](RefineKind kind) {
               RefineLine line = RefineLine::Of(*row, kind);
               auto level = static_cast<size_t>(RefineLevel(piece, kind));
               return level < line.goods.size() && bag.Of(line.goods[level]) >= line.counts[level];
           });
}

int PowerOfRefining() {
    Sums pieces, settings, gems;
    for (const auto& piece : OwnItems().GetEquips()) {
        const XCfgItem* kind = piece->CfgItem();
        const XCfgJingLiang* row = kind ? XCfgJingLiangMgr::SP().GetConfig(kind->ItemType()) : nullptr;
        if (!row)
            continue;
        if (piece->godequiplv > 0)
            pieces[row->ShenBingType()] += row->ShenBingValue()[piece->godequiplv];
        if (piece->diamonlv > 0)
            settings[row->BaoShiType()] += row->BaoShiValue()[piece->diamonlv];
        AddGems(*piece, gems);
    }
    // Scripts know how much there is of what pieces raise.
    std::map<uint8_t, float> amounts =
        XEquipManager::SP().GetShenBingAddPowerValue().value_or(std::map<uint8_t, float>());
    return static_cast<int>(PowerOf(pieces, amounts) + PowerOf(settings, gems));
}

} // namespace client
