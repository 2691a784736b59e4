#include "client/features/forge/rules/Gems.h"

#include <algorithm>
#include <limits>

#include "client/core/ask/OwnCharacter.h"
#include "client/items/OwnThings.h"
#include "client/items/XItemManager.h"
#include "core/EPD.h"
#include "tables/XCfgGameParam.h"
#include "tables/XCfgItem.h"
#include "tables/XCfgJewelCost.h"
#include "tables/XCfgJewelPos.h"

namespace client {

namespace {

constexpr int thirdSocketParam = 96, fourthSocketParam = 97;

// What no table names, nobody reaches.
int Limit(int param) {
    const XCfgGameParam* row = XCfgGameParamMgr::SP().GetConfig(param);
    return row ? static_cast<int>(row->Value()) : std::numeric_limits<int>::max();
}

const XCfgJewelCost* RowOf(uint32_t gem) {
    return XCfgJewelCostMgr::SP().GetConfig(static_cast<int>(gem));
}

bool Takes(const XCfgJewelPos& part, uint32_t type) {
    return std::ranges::any_of(part.JewelType(), [type](uint32_t accepted) { return accepted == type; });
}

} // namespace

int GradeOfThirdSocket() {
    return Limit(thirdSocketParam);
}
int VipLevelOfFourthSocket() {
    return Limit(fourthSocketParam);
}

SocketState StateOfSocket(const XUserItem& piece, int socket) {
    const XCfgItem* row = piece.CfgItem();
    if (socket == 2 && (!row || row->EquipLevel() < GradeOfThirdSocket()))
        return SocketState::NeedsGrade;
    if (socket > 2 && ask::ownAttribute(EPD::PROP_ACTOR_VIP_GRADE) < VipLevelOfFourthSocket())
        return SocketState::NeedsVip;
    return SocketState::Open;
}

bool IsGemFor(int part, uint32_t gem) {
    const XCfgJewelPos* place = XCfgJewelPosMgr::SP().GetConfig(part);
    const XCfgJewelCost* row = RowOf(gem);
    return place && row && Takes(*place, row->GemType());
}

bool IsBetterGem(uint32_t gem, uint32_t than) {
    const XCfgJewelCost *row = RowOf(gem), *other = RowOf(than);
    return row && other && row->GemType() == other->GemType() && row->Level() > other->Level();
}

GemsInBag::GemsInBag() {
    const XItemManager& own = OwnItems();
    for (uint16_t slot = XItemManager::GetBeginIndex(XItemManager::Bag);
         slot <= XItemManager::GetEndIndex(XItemManager::Bag); ++slot) {
        const auto& item = own.AllItemBox[slot];
        const XCfgItem* kind = item ? item->CfgItem() : nullptr;
        const XCfgJewelCost* gem = kind && kind->ItemType() == gemItemType ? RowOf(item->wItemId) : nullptr;
        if (!gem)
            continue;
        auto same = std::ranges::find(m_kinds, gem->GemType(), &Kind::type);
        if (same == m_kinds.end())
            m_kinds.push_back({gem->GemType(), gem->Level()});
        else
            same->level = std::max(same->level, int{gem->Level()});
    }
}

bool GemsInBag::HasFitting(int part) const {
    const XCfgJewelPos* place = m_kinds.empty() ? nullptr : XCfgJewelPosMgr::SP().GetConfig(part);
    return place && std::ranges::any_of(m_kinds, [place](const Kind& kind) { return Takes(*place, kind.type); });
}

bool GemsInBag::HasBetter(uint32_t gem) const {
    const XCfgJewelCost* row = m_kinds.empty() ? nullptr : RowOf(gem);
    return row && std::ranges::any_of(m_kinds, [row](const Kind& kind) {
               return kind.type == row->GemType() && kind.level > row->Level();
           });
}

bool GemsInBag::HasUseFor(const XUserItem& piece) const {
    const XCfgItem* row = piece.CfgItem();
    if (!row || m_kinds.empty())
        return false;
    for (int socket = 0; socket < static_cast<int>(piece.wHoles.size()); ++socket) {
        uint16_t gem = piece.wHoles.At(socket);
        bool hasUse = gem != 0 ? HasBetter(gem)
                               : StateOfSocket(piece, socket) == SocketState::Open && HasFitting(row->ItemType());
        if (hasUse)
            return true;
    }
    return false;
}

} // namespace client
