// The bag: what lies in it, piles that become one, sales, and further cells. What its things do is told in Use.cpp.
#include "protocol/Bag.h"

#include <algorithm>

#include <fmt/format.h>

#include "sandbox/systems/Belongings.h"
#include "sandbox/systems/Cells.h"
#include "tables/eMoneyType.h"
#include "tables/XCfgItem.h"

namespace sandbox {

namespace {

using namespace client;

void SendBag(Session& session) {
    std::vector<SBagInitBag::ItemArr_t> items;
    for (const Item& item : session.player->Kept().bag)
        items.push_back({.data = ItemRecord(item)});
    session.Send(SBagInitBag{.ItemArr = items});
}

const Request<CBagQueryItem> g_query([](Session& session, const CBagQueryItem&) { SendBag(session); });
const Joins g_returned(when::returned, [](World&, Player& player) { SendBag(*Session::Of(player)); });

const Request<CBagSendMergeItem> g_merge([](Session& session, const CBagSendMergeItem& request) {
    Character& kept = session.player->Kept();
    Item* from = kept.Find(request.srcGUID);
    Item* to = kept.Find(request.tarGUID);
    if (!from || !to || from == to || from->id != to->id)
        return;
    if (from->isBound != to->isBound)
        return session.IsTold("What is bound to you stays apart from what isn't.");
    int moved = std::min(from->count, XCfgItemMgr::SP().GetConfig(to->id)->PileAmount() - to->count);
    if (moved <= 0)
        return;
    to->count += moved;
    session.Gets(*to, false);
    Spend(session, *from, moved);
});

// --- Sales ---

constexpr uint8_t reclaims = 2; // a kind of sale that pays what the table names

enum Payment { Experience = 2, BoundCoins = 5 };

void PayOut(Session& session, int payment, int64_t amount) {
    if (payment == Experience)
        session.world.AddExperience(*session.player, amount);
    else if (payment == BoundCoins)
        Earn(session, eMoneyType::mtBindCoin, amount);
}

const Request<CBagSellItem> g_sell([](Session& session, const CBagSellItem& request) {
    for (const auto& [count, guid] : request.data) {
        Item* item = session.player->Kept().Find(guid);
        const XCfgItem* row = item ? XCfgItemMgr::SP().GetConfig(item->id) : nullptr;
        if (!row || row->DenySell() || count < 1 || count > item->count)
            continue;
        int64_t price = static_cast<int64_t>(row->Price()) * count;
        if (request.oprType != reclaims) {
            Earn(session, eMoneyType::mtBindCoin, price);
        } else {
            PayOut(session, row->DealType(), price);
            PayOut(session, row->DealType1(), static_cast<int64_t>(row->Price1()) * count);
        }
        Spend(session, *item, count);
    }
});

// --- Cells ---

const Request<CBagSendEnlargeBag> g_enlarge([](Session& session, const CBagSendEnlargeBag& request) {
    OpenCells(session, cellsOfBag, request.value);
});

} // namespace

} // namespace sandbox
