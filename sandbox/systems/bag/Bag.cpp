// The bag: what lies in it, piles that become one, sales, and further cells. What its things do is told in Use.cpp.
#include "protocol/Bag.h"

#include <algorithm>
#include <map>

#include "protocol/Storage.h"
#include "sandbox/systems/bag/Cells.h"
#include "sandbox/systems/items/Belongings.h"
#include "sandbox/systems/vip/Vip.h"
#include "sandbox/world/Needed.h"
#include "tables/eMoneyType.h"
#include "tables/enVipPrivilege.h"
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

// --- Piles that become one ---

// How many go over; the first pile still has them, too.
int Pile(Session& session, const Item& from, Item& to) {
    if (&from == &to || from.id != to.id)
        return 0;
    if (from.isBound != to.isBound) {
        session.IsTold("What is bound to you stays apart from what isn't.");
        return 0;
    }
    int moved = std::min(from.count, Needed<XCfgItemMgr>(to.id).PileAmount() - to.count);
    to.count += std::max(moved, 0);
    return std::max(moved, 0);
}

void PileInBank(Session& session, uint64_t source, uint64_t target) {
    std::vector<Item>& bank = session.player->Kept().bank;
    auto from = std::ranges::find(bank, source, &Item::series), to = std::ranges::find(bank, target, &Item::series);
    int moved = from != bank.end() && to != bank.end() ? Pile(session, *from, *to) : 0;
    if (moved == 0)
        return;
    from->count -= moved;
    for (const Item* changed : {&*from, &*to})
        session.Send(SStoragesendItemChange{.id = ownDepot,
                                            .guid = static_cast<int64_t>(changed->series),
                                            .count = static_cast<uint16_t>(changed->count)});
    if (from->count > 0)
        return;
    session.Send(SStorageStorageDelItem{.nDeportID = ownDepot, .ItemGuid = source});
    bank.erase(from);
}

const Request<CBagSendMergeItem> g_merge([](Session& session, const CBagSendMergeItem& request) {
    Character& kept = session.player->Kept();
    Item* from = kept.Find(request.srcGUID);
    Item* to = kept.Find(request.tarGUID);
    if (!from || !to)
        return PileInBank(session, request.srcGUID, request.tarGUID);
    if (int moved = Pile(session, *from, *to)) {
        session.Gets(*to, false);
        Spend(session, *from, moved);
    }
});

// --- Sales ---

constexpr uint8_t reclaims = 2; // a kind of sale that pays what the table names

enum Payment { Experience = 2, Money = 5 }; // which players get as coins

// VIPs get a share more, in whole points of the sum, as their client shows it.
int64_t WithBonus(const Player& player, int64_t experience) {
    float share = IsVip(player) ? PrivilegeOf(player, enVipPrivilege::ReclaimItemAdd) : 0;
    return experience + static_cast<int64_t>(static_cast<float>(experience) * share);
}

// What was set into a piece isn't sold with it. False when his bag has no room for that.
bool KeepGems(Session& session, const Item& piece) {
    std::vector<Present> gems;
    for (int gem : piece.gems) {
        if (gem != 0)
            gems.push_back({.item = gem, .isBound = true});
    }
    if (GiveAll(session, gems))
        return true;
    session.IsTold("Your bag is too full for the gems in what you sell.");
    return false;
}

const Request<CBagSellItem> g_sell([](Session& session, const CBagSellItem& request) {
    std::map<int, int64_t> gains; // by payment
    for (const auto& [count, guid] : request.data) {
        Item* item = session.player->Kept().Find(guid);
        const XCfgItem* row = item ? XCfgItemMgr::SP().GetConfig(item->id) : nullptr;
        if (!row || row->DenySell() || count < 1 || count > item->count || !KeepGems(session, *item))
            continue;
        int64_t price = static_cast<int64_t>(row->Price()) * count;
        gains[request.oprType == reclaims ? row->DealType() : Money] += price;
        if (request.oprType == reclaims)
            gains[row->DealType1()] += static_cast<int64_t>(row->Price1()) * count;
        Spend(session, *session.player->Kept().Find(guid), count); // gems may have moved it
    }
    session.world.AddExperience(*session.player, WithBonus(*session.player, gains[Experience]));
    Earn(session, eMoneyType::mtCoin, gains[Money]);
});

// --- Cells ---

const Request<CBagSendEnlargeBag> g_enlarge([](Session& session, const CBagSendEnlargeBag& request) {
    OpenCells(session, cellsOfBag, request.value);
});

} // namespace

} // namespace sandbox
